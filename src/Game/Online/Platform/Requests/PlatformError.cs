using System.Text.Json.Serialization;

namespace Game.Online.Platform;

/// <summary>The body of a reply in which the platform refuses a request.</summary>
public sealed record PlatformError(
    [property: JsonRequired] long status, string service = "", string error = "", string message = "");
