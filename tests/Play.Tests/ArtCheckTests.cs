using System.Text.Json;
using Engine.Authoring;
using Engine.Hosting;
using Game.Ui;
using Varrow.Tools;

namespace Play.Tests;

public sealed class ArtCheckTests
{
    [Theory]
    [InlineData("sun_egg", """{ "room_prefabs": [{ "prefab": { "asset": "sun_egg" } }] }""", "")]
    [InlineData("sun_egg", """{ "room_prefabs": [{ "prefab": { "asset": "workshop" } }] }""", "room")]
    [InlineData("moon_egg", """{ "room_prefabs": [{ "prefab": { "asset": "workshop" } }] }""", "room icon")]
    [InlineData("nightgown", """{ "full_res_spine": "nightgown" }""", "")]
    [InlineData("nightgown", """{ "full_res_spine": "maple" }""", "look")]
    public void What_is_borrowed_is_named(string key, string record, string borrowed)
    {
        using var host = new HeadlessHost();
        TypeCatalog.Register(typeof(SpriteAtlasInfo).Assembly);
        AuthoredContent.Mount();
        using var parsed = JsonDocument.Parse(record);
        Assert.Equal(borrowed, string.Join(' ', ArtCheck.Borrowed(key, parsed.RootElement)));
    }
}
