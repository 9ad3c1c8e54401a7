/*
 * Answers requests for definitions with those editions that the client lacks or holds in another
 * version. Both routes share Send and differ just in the form field that has the keys and in how a
 * key is looked up.
 */
using Backend.Definitions;
using Backend.Http;

namespace Backend.GameServer.Resources;

/// <summary>Definitions, by id or by symbol. Unknown ones are left out: an error would only make the client ask again.</summary>
internal sealed class ResourceFeature : Feature
{
    public override void Map(GameRoutes routes)
    {
        routes.Post("resource/batch_update", call =>
            Send(call, "ids[]", id => call.Realm.Catalog.Find(Form.ParseId("ids[]", id))));
        routes.Post("resource/lookup", call => Send(call, "symbols[]", call.Realm.Catalog.Find));
    }

    /// <summary>
    /// Empty, as this feature keeps nothing about a player.
    /// </summary>
    public override void ErasePersonalData(Turn turn) { }

    private static void Send(GameCall call, string keyField, Func<string, Definition?> find)
    {
        var keys = call.Form.All(keyField).ToList();
        var versions = call.Form.All("versions[]").ToList();
        // Keys and versions belong together by position, and Zip would silently drop the surplus
        // of the longer list.
        if (keys.Count != versions.Count)
            throw Refusal.Malformed($"There are {keys.Count} of \"{keyField}\", but {versions.Count} of \"versions[]\".");

        var language = Localized.Closest(call.Form.Optional("lang"));
        // An edition whose version equals the held one is left out. Distinct goes by reference, so
        // one edition asked for twice is sent once.
        var resources = keys
            .Zip(versions, (key, held) => find(key)?.In(language) is { } edition && edition.Version != held ? edition : null)
            .OfType<Edition>()
            .Distinct<Edition>(ReferenceEqualityComparer.Instance)
            .Select(edition => edition.Record);
        call.Update("resource_cache", new { id = 1, resources = resources.ToList() });
    }
}
