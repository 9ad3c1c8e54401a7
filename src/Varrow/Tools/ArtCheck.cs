using System.Text.Json;
using Backend.Definitions;
using Engine;
using Engine.Assets;
using Engine.Authoring;
using Engine.Hosting;
using Engine.Skeletons;
using Game.Framework;
using Game.Live;
using Game.Ui;
using Game.Ui.UISystem;

namespace Varrow.Tools;

/// <summary>
/// Looks up every picture, room, skeleton, fight and script that a definition names, as the client reads it from the wire,
/// and reports the machines and costumes that make do with the pictures of another.
/// </summary>
internal static class ArtCheck
{
    public static IReadOnlyList<string> Run()
    {
        using var host = new HeadlessHost();
        AuthoredContent.Mount();
        return
        [
            .. DefinitionCheck.Records(AuthoredContent.Folder)
                .SelectMany(definition => Missing(definition.Record).Select(what => $"{definition.Origin}: There is no {what}."))
                .Distinct(),
            .. DefinitionCheck.RecordsWithOwnArt(AuthoredContent.Folder).SelectMany(definition =>
                Borrowed(definition.Key, definition.Record)
                    .Select(what => $"{definition.Origin}: It has no {what} of its own.")),
        ];
    }

    /// <summary>Which of its pictures a machine or costume takes from another. Its own are named after its key.</summary>
    internal static IEnumerable<string> Borrowed(string key, JsonElement record)
    {
        if (record.TryGetProperty("room_prefabs", out var rooms))
        {
            if (Text(rooms[0].GetProperty("prefab"), "asset") != key)
                yield return "room";

            var atlas = Runtime.Assets.Find("generator_icons/generator_icons") as SpriteAtlasInfo;
            if (atlas?.Find(key)?.Name != $"ui/machines#{key.Replace('_', '-')}")
                yield return "icon";
        }
        else if (record.EnumerateObject().Any(field => IsSkeleton(field.Name) && field.Value.GetString() != key))
        {
            yield return "look";
        }
    }

    private static bool IsSkeleton(string field) => field.EndsWith("_spine", StringComparison.Ordinal);

    /// <param name="field">The name under which the value stands.</param>
    internal static IEnumerable<string> Missing(JsonElement value, string field = "") => value.ValueKind switch
    {
        JsonValueKind.Array => value.EnumerateArray().SelectMany(item => Missing(item, field)),
        JsonValueKind.String when IsSkeleton(field) =>
            Unless(() => Runtime.Assets.Find($"{value}/{value}") is Skeleton, $"skeleton \"{value}\""),
        JsonValueKind.String when field == "theme" =>
            Unless(() => Runtime.Assets.Find($"{value}/{value}") is Game.Live.Theme, $"theme \"{value}\""),
        JsonValueKind.Object when field.EndsWith("prefab", StringComparison.Ordinal) =>
            MissingRoom($"{Text(value, "bundle")}/{Text(value, "asset")}"),
        JsonValueKind.Object when field == "shootout_config" => Unless(
            () => Runtime.Assets.Find($"{Text(value, "bundle")}/{Text(value, "asset")}") is ShootoutConfig,
            $"fight \"{Text(value, "asset")}\""),
        JsonValueKind.Object when field is "stage_start" or "goal_progress" or "event_progress" or "before_ascension"
            or "stage_end" => MissingScript(Text(value, "asset")!),
        JsonValueKind.Object when field == "scenery" => Unless(
            () => Runtime.Assets.Find($"building/{Text(value, "house")}#{Text(value, "sky")}") is not null,
            $"house \"{Text(value, "house")}\" with the sky \"{Text(value, "sky")}\""),
        JsonValueKind.Object when Text(value, "file") is { } file =>
            MissingPicture(PictureAddress.Of(new ImageRef(file, Text(value, "atlas_info")))),
        JsonValueKind.Object => value.EnumerateObject().SelectMany(member => Missing(member.Value, member.Name)),
        _ => [],
    };

    private static string[] MissingRoom(string name) => Unless(() => Runtime.Assets.Find(name) is Template, $"room \"{name}\"");

    private static IEnumerable<string> MissingScript(string name)
    {
        PlotPointScript? script = null;
        var missing = Unless(
            () => (script = Runtime.Assets.Find<PlotPointScript>($"{name}/{name}")) is not null, $"script \"{name}\"");
        if (script is not { shots.Length: var shots })
            return missing;

        return Enum.GetValues<LanguageManager.ISOLanguage>()
            .Where(language => language != LanguageManager.ISOLanguage.EN && LanguageManager.HasLanguage(language))
            .Select(language => language.ToAssetBundleString())
            .SelectMany(code => Unless(
                () => InterludeStage.TranslationOf(name, code)?.shots.Length == shots,
                $"translation \"{code}\" of \"{name}\" with {shots} shots"));
    }

    internal static string[] MissingPicture(PictureAddress address) => Unless(
        () => address.PictureIn(address.FindMounted()) is not null,
        $"picture \"{address.Part ?? address.Asset}\" in \"{address.Bundle}\"");

    private static string[] Unless(Func<bool> exists, string what)
    {
        try
        {
            return exists() ? [] : [what];
        }
        catch (ContentException)
        {
            // The check of the files tells what is wrong with it.
            return [$"readable {what}"];
        }
    }

    private static string? Text(JsonElement record, string field) =>
        record.TryGetProperty(field, out var value) ? value.GetString() : null;
}
