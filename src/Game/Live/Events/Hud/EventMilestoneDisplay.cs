/*
 * Turns a count of reached thresholds into a row of images: one method sets how many show, the
 * other which of two materials each wears.
 */
using Engine.Drawing;

namespace Game.Live;

/// <summary>A row of pips, one for each threshold of an event.</summary>
public sealed class EventMilestoneDisplay : Component
{
    [Authored] public Image[] milestoneImages = [];
    [Authored] public Material? completedMaterial;
    [Authored] public Material? incompleteMaterial;

    public void ShowCount(int visibleMilestones)
    {
        foreach (var (index, pip) in milestoneImages.Index())
            pip.Owner.ActiveSelf = index < visibleMilestones;
    }

    public void UpdateComplete(int completed, int total)
    {
        // With completed 2 and total 5, pips 0 and 1 get the completed material; a total beyond
        // the array ends with it.
        foreach (var (index, pip) in milestoneImages.Take(total).Index())
            pip.Material = index < completed ? completedMaterial : incompleteMaterial;
    }
}
