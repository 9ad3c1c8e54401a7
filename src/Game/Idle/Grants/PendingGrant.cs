using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Idle;

/// <summary>
/// Idle currency that the server has set aside. A balance only changes through the command queue, so the client credits the
/// amount itself and claims it with a command.
/// </summary>
public abstract class PendingGrant : RootObject
{
    public long contentId;

    /// <summary>Whether it has been credited, and only waits for the server to delete it.</summary>
    public bool isProcessing;

    public abstract double Value { get; }

    internal override bool StaysDeleted => true;

    public override void AfterUpdate()
    {
        base.AfterUpdate();
        EventBuffer.TryNotify(GetType());
    }

    protected override void SerializeFields(IStreamSerializer s) => s.Serialize("content_id", ref contentId);
}
