namespace Tickwork;

/// <summary>
/// The order of <see cref="ModifierMath"/> for a sorted map of lines. Different lines never compare as equal,
/// so the map keeps them all and puts a new one in front of those of its priority.
/// </summary>
public class ModifierDataComparer : IComparer<IModifierData>
{
    public int Compare(IModifierData? x, IModifierData? y)
    {
        if (Equals(x, y))
            return 0;
        return x?.modifierCategoryData?.priority > y?.modifierCategoryData?.priority ? 1 : -1;
    }
}
