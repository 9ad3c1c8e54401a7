namespace Tickwork;

/// <summary>How and when a line is applied. The category's class says to which value.</summary>
public interface IModifierCategoryData : IStaticData
{
    /// <summary>Lower priorities are applied first.</summary>
    int priority { get; }

    string operation { get; }

    void Apply(double modifierAmount, ref double modifiedValue);
}
