namespace Tickwork;

/// <summary>Knows every modifier in play and applies them to a value.</summary>
public interface IModifierManager : IService
{
    void RegisterModifier(IModifier modifier);
    void UnregisterModifier(IModifier modifier);

    /// <summary>The first modifier of this kind whose collection of lines has the id.</summary>
    T? GetModifier<T>(string id) where T : class, IModifier;

    T[] GetAllModifiersOfType<T>() where T : class, IModifier;

    /// <summary>The modifiers that name the id itself; null when nothing is known of the id.</summary>
    IModifier[]? GetModifiersAffectingModifiable(string modifiableId);

    /// <summary>The modifiers with a line of this category that names the id or affects everything.</summary>
    IModifier[] GetModifiersAffectingModifiable<T>(string modifiableId) where T : IModifierCategoryData;

    void ApplyModifiers<T>(IModifiable modifiable, ref double modifiedValue) where T : IModifierCategoryData;

    /// <summary>Applies every modifier as if it stood <paramref name="additionalLevels"/> higher.</summary>
    void ApplyModifiers<T>(IModifiable modifiable, ref double modifiedValue, int additionalLevels)
        where T : IModifierCategoryData;
}
