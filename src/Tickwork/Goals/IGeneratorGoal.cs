namespace Tickwork;

/// <summary>A goal that is handed the stage's generators before it is activated.</summary>
public interface IGeneratorGoal : IGoal
{
    void SetGenerators(IGenerator[] generators);
}
