using Engine.Skeletons;

namespace Game.Ui;

/// <summary>A curve animator for one character. The material is the view's, so an effect outlasts a change of outfit.</summary>
public sealed class CurveSpineAnimator : CurveAnimator
{
    /// <summary>The character; if unset, that of its own object.</summary>
    [Authored] public SkeletonView? skeletonAnimation;

    protected override void OnCreated() => ManageView();

    protected override void ApplyInstancedMaterials()
    {
        // It may be asked to play before its object has ever been active.
        ManageView();
        base.ApplyInstancedMaterials();
    }

    private void ManageView()
    {
        if ((skeletonAnimation ??= Owner.Get<SkeletonView>()) is { } view)
            AddManagedRenderer(view);
    }
}
