using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// One line of a modifier as the server sends it: a bonus for one generator or for all, with an amount per level.
/// </summary>
public sealed class ModifierSerializable : ISerializable, IModifierData
{
    private bool _affectAll;
    private string? _modifiable;
    private string _category = "";
    private double[] _amounts = [];

    public bool affectAll => _affectAll;

    public string? modifiableId => _modifiable;

    public string modifierCategoryId => _category;

    public double[] amounts => _amounts;

    public IModifierCategoryData? modifierCategoryData { get; private set; }

    public void Init(string? guid, IModifierCategoryData? modifierCategoryData) =>
        this.modifierCategoryData = modifierCategoryData;

    public double GetAmount(int index) => ModifierMath.AmountAt(_amounts, index);

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("affect_all", ref _affectAll);
        s.Serialize("modifiable", ref _modifiable);
        s.Serialize("modifier_category", ref _category);
        s.SerializeArray("amounts", ref _amounts);
    }
}
