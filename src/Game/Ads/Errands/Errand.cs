/*
 * Holds what the board shows, filled from server replies. ErrandList.In reads a reply into an
 * array, whose lines ErrandRow displays and ErrandBoardPanel hands in by key.
 */
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Ads;

/// <summary>One line of the errand board, as the server has measured it.</summary>
public sealed class Errand : ISerializable
{
    public string key = "";
    public string title = "";
    public int progress;
    public int target;
    public Reward reward = new();
    public bool paid;

    /// <summary>
    /// With a target of 6, a progress of 6 or more qualifies until the errand is paid; 6 of 12 does
    /// not.
    /// </summary>
    public bool CanBeHandedIn => !paid && progress >= target;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("key", ref key);
        s.Serialize("title", ref title);
        s.Serialize("progress", ref progress);
        s.Serialize("target", ref target);
        s.Serialize("reward", ref reward!);
        s.Serialize("paid", ref paid);
    }
}

/// <summary>The server's reply to both requests of the board.</summary>
public sealed class ErrandList : ISerializable
{
    public Errand[] errands = [];

    public static Errand[] In(Online.GameServer.Response response)
    {
        var list = new ErrandList();
        // A reply without a payload leaves the initial empty array, which the board shows as its
        // empty note.
        response.payload?.DeserializeInto(list);
        return list.errands;
    }

    public void Serialize(IStreamSerializer s) => s.SerializeArray("errands", ref errands);
}
