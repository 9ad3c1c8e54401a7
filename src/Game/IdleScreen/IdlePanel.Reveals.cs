using Game.Collection;
using Game.Online.GameServer;
using Tickwork;

namespace Game.IdleScreen;

// Other screens send the player here to see what a new agent or an upgrade does.
public sealed partial class IdlePanel
{
    private const float RevealSeconds = 2;

    private double _probablyAnimatingUntil;

    /// <summary>Something is being revealed, and announcements should wait.</summary>
    public bool IsProbablyAnimating => Time.SinceStart < _probablyAnimatingUntil;

    private IEnumerable<IdleGeneratorUI> PurchasedRows =>
        _generatorUIs.Where(row => row.Generator is { generatorSavedData.isPurchased: true });

    public void ExtendAnimationTime(float seconds) =>
        _probablyAnimatingUntil = Math.Max(_probablyAnimatingUntil, Time.SinceStart + seconds);

    /// <summary>Reveals the first agent among them that has a built room.</summary>
    public bool TryRevealAgent(IEnumerable<RootObject> rootObjects) => rootObjects.OfType<Agent>().Any(TryRevealAgent);

    /// <returns>False if the agent belongs to no machine that has been bought.</returns>
    public bool TryRevealAgent(Agent agent)
    {
        foreach (var row in PurchasedRows)
        {
            var place = Array.IndexOf(serverContent.Generators[row.listIndex].Archetype?.associatedAgents ?? [], agent.id);
            if (place < 0)
                continue;

            ScrollForAWhile(() =>
            {
                Reveal(row, agent.modifierDataCollection, agent.modifierDataIndex);
                return ListHeight;
            });
            antFarmRig.PlayFancyReveal(row.listIndex, place);
            return true;
        }

        return false;
    }

    /// <returns>False if this stage has no such machine, or it has not been bought.</returns>
    public bool TryRevealRoom(string generatorId, IModifierDataCollection modifierData, int level)
    {
        if (PurchasedRows.FirstOrDefault(row => row.Generator!.generatorData.id == generatorId) is not { } row)
            return false;

        Reveal(row, modifierData, level);
        return true;
    }

    private void Reveal(IdleGeneratorUI row, IModifierDataCollection modifiers, int level)
    {
        Open();
        ScrollToRoom(row.listIndex + 1);
        row.TryShowModifierLevel(modifiers, level);
        ExtendAnimationTime(RevealSeconds);
    }
}
