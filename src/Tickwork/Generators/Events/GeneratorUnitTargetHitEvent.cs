namespace Tickwork;

/// <summary>Added units took a generator past one milestone or several.</summary>
public class GeneratorUnitTargetHitEvent : ModifierIndexChangedEvent
{
    public override Type[] dispatchAs { get; } = [typeof(GeneratorUnitTargetHitEvent), typeof(ModifierIndexChangedEvent)];
    public Generator generator { get; set; } = null!;

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        generator = null!;
    }
}
