/*
 * Turns the server's record of a modifier category into the object the simulation works with.
 * SerializeFields fills the fields, and CreateData then picks a class by target and passes it the
 * id, priority and operation, so the fields have to be read first.
 */
using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>A kind of bonus: what it changes, whether it adds or multiplies, and when its turn is.</summary>
[RootObjectStore.Register("idle_modifier_category_archetype")]
public sealed class ModifierCategoryArchetype : AbstractStaticDataFactoryResource<ModifierCategoryData>
{
    public int priority;
    public string operation = "";
    public TargetType target;

    public enum TargetType
    {
        GeneratorPayout = 0,
        GeneratorSpeed = 1,
        AscensionPower = 2,
        GeneratorUnitCost = 3,
    }

    /// <summary>
    /// An enum field can hold a number outside its named values; such a target gives null instead
    /// of an exception, so callers must cope with having no data.
    /// </summary>
    public override ModifierCategoryData? CreateData() => target switch
    {
        TargetType.GeneratorPayout => new GeneratorPayoutModifierCategoryData(TickworkId, priority, operation),
        TargetType.GeneratorSpeed =>
            new GeneratorSpeedModifierCategoryData(TickworkId, priority, operation) { Log = SimulationLog.Instance },
        TargetType.AscensionPower => new AscensionPowerModifierCategoryData(TickworkId, priority, operation),
        TargetType.GeneratorUnitCost => new GeneratorUnitCostModifierCategoryData(TickworkId, priority, operation),
        _ => null,
    };

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("priority", ref priority);
        s.Serialize("operation", ref operation);
        s.SerializeEnum("target", ref target);
    }
}
