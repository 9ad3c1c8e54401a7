namespace Game.Tutorial;

public enum TargetType
{
    None, Goal, GeneratorBuild, GeneratorCollect, GeneratorUnits, GeneratorAutomate, IdleToggle, EndOperation,
}

/// <summary>A control that the arrow can point at.</summary>
/// <param name="index">The position of the generator in its stage; 0 for anything else.</param>
public readonly record struct Target(TargetType type, int index = 0)
{
    public static Target None => default;

    public string? TutorialId => type switch
    {
        TargetType.Goal => $"IdleGoal:GoalComplete.{index}",
        TargetType.GeneratorBuild => $"IdleGenerators:BuyGeneratorButton.{index}",
        TargetType.GeneratorCollect => $"IdleGenerators:CollectButton.{index}",
        TargetType.GeneratorUnits => $"IdleGenerators:BuyUnitsButton.{index}",
        TargetType.GeneratorAutomate => $"IdleGenerators:AutomateButton.{index}",
        TargetType.IdleToggle => "MainHUDPanel:HQButton",
        TargetType.EndOperation => "MainHUDPanel:AscensionButton",
        _ => null,
    };

    public override int GetHashCode() => index ^ ((int)type * 397);
}
