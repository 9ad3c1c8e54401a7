namespace Tickwork;

/// <summary>A modifier changed its level, or was switched: whoever caches a modified value refreshes it.</summary>
public class ModifierIndexChangedEvent : ModifierEvent
{
    public override Type[] dispatchAs { get; } = [typeof(ModifierIndexChangedEvent)];
    public int previousIndex { get; set; }
    public int newIndex { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        previousIndex = newIndex = 0;
    }
}
