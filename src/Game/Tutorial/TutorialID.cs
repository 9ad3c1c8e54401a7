using Game.Ui;

namespace Game.Tutorial;

/// <summary>Lets tutorials find its object: under "PanelClass:" and the authored id, or under an id that code sets.</summary>
public class TutorialID : Component
{
    /// <summary>The id within its panel. Without one, nothing is registered until code sets a full id.</summary>
    [Authored] public string tutorial_id = "";

    /// <summary>Null while it has no id.</summary>
    public string? fullyQualifiedId { get; private set; }

    /// <summary>The full id that follows from <see cref="tutorial_id"/>.</summary>
    public string AuthoredId => $"{Owner.GetInParents<UIPanel>()?.GetType().Name ?? "Global"}:{tutorial_id}";

    public virtual void RegisterSelf() => SetFullyQualifiedId(AuthoredId);

    /// <summary>Registers it under this id instead of any earlier one. The object need not be active.</summary>
    public void SetFullyQualifiedId(string id)
    {
        DeregisterById();
        fullyQualifiedId = id;

        // A duplicate is refused, and must not take the id from its owner when it goes.
        if (TutorialManager.IfRegistered is { } tutorials && tutorials.RegisterTutorialID(id, Owner))
            WhileAlive.Add(() => tutorials.DeregisterTutorialID(id));
    }

    public void DeregisterById()
    {
        WhileAlive.Clear();
        fullyQualifiedId = null;
    }

    protected override void OnCreated() => RegisterIfAuthored();

    protected override void OnFirstFrame() => RegisterIfAuthored();

    private void RegisterIfAuthored()
    {
        if (tutorial_id.Length > 0 && fullyQualifiedId is null)
            RegisterSelf();
    }
}
