/*
 * Checks that Map keeps keys and values paired in order: Add on the existing b overwrites its
 * value in place, and removing or reading an absent key does not throw.
 */
using Game.Serialization;

namespace Game.Tests.Serialization;

public sealed class MapTests
{
    [Fact]
    public void A_key_keeps_its_place_and_its_value_stays_beside_it()
    {
        var map = new Map<string, int> { ["a"] = 1, ["b"] = 2, ["c"] = 3 };
        map.Add("b", 20);
        map.Remove("a");
        map.Remove("missing");

        Assert.Equal([("b", 20), ("c", 3)], map.keys.Zip(map.values));
        Assert.Equal(0, map["a"]);
    }
}
