namespace Game.Tutorial;

/// <summary>Stand-in: the name by which a tutorial finds its object. It keeps the name, and tells nobody.</summary>
public sealed class TutorialID : Component
{
    /// <summary>Within its panel.</summary>
    [Authored] public string tutorial_id = "";

    public string? fullyQualifiedId { get; private set; }

    public void SetFullyQualifiedId(string id) => fullyQualifiedId = id;

    public void DeregisterById() => fullyQualifiedId = null;
}
