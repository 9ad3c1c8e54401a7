using System.Globalization;
using Engine.Assets;

namespace Game.Framework;

/// <summary>The identity of this build, from the resource "REVISION" that the build writes.</summary>
public static class BuildVersion
{
    /// <summary>The client version of a build that carries no identity.</summary>
    public const string LocalBuildNumber = "0.0.0";

    private static Stamp? _stamp;

    public static string Revision => Current.Revision;

    public static string ClientVersion => Current.ClientVersion;

    public static int BuildNumber => Current.BuildNumber;

    public static string BuildNumberString => BuildNumber.ToString(CultureInfo.InvariantCulture);

    public static string? BundleIdentifier => Current.BundleIdentifier;

    public static bool isLocalBuild => ClientVersion == LocalBuildNumber;

    private static Stamp Current => _stamp ??= Stamp.Parse(Runtime.Assets.Find<TextAsset>("REVISION")?.Text ?? "");

    internal static void Clear() => _stamp = null;

    internal sealed record Stamp(string Revision, string ClientVersion, int BuildNumber, string? BundleIdentifier)
    {
        public static Stamp Parse(string text) => new(
            ValueOf("P4_REVISION:", text) ?? "(Local Build)",
            ValueOf("CLIENT_VERSION:", text) ?? LocalBuildNumber,
            ParseBuildNumber(ValueOf("BUILD_NUMBER:", text) ?? "1"),
            ValueOf("BUNDLE_IDENTIFIER:", text));

        private static string? ValueOf(string key, string text) =>
            text.Split(key, 2) is [_, var rest] ? rest.TrimStart(' ').Split([' ', '\r', '\n'], 2)[0] : null;

        private static int ParseBuildNumber(string text)
        {
            if (int.TryParse(text, CultureInfo.InvariantCulture, out var number))
                return number;

            Log.Error($"Expected a whole number after BUILD_NUMBER: in REVISION, found \"{text}\"");
            return 1;
        }
    }
}
