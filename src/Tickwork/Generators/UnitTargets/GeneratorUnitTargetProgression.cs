namespace Tickwork;

/// <summary>Where a generator stands between the milestone it last reached and the next.</summary>
public readonly record struct GeneratorUnitTargetProgression(
    int currentGeneratorUnitTarget, int nextGeneratorUnitTarget, int generatorUnit)
{
    /// <summary>The way to the next milestone, from 0 to 1; 0 again once every one is reached.</summary>
    public float ProgressionPercent
    {
        get
        {
            float current = currentGeneratorUnitTarget, next = nextGeneratorUnitTarget;
            return current == next ? 0 : Math.Clamp((generatorUnit - current) / (next - current), 0, 1);
        }
    }
}
