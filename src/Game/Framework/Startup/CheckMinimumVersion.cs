using System.Collections;
using Engine.Platform;
using Game.Framework.Utility;

namespace Game.Framework;

/// <summary>The start-up task that stops a client which is older than the server accepts.</summary>
public sealed class CheckMinimumVersion(Action<string> onVersionBelowMinimum)
{
    public IEnumerator PerformTask(Task task)
    {
        if (VersionFiles.AddressOf("minimum_version") is not { } address
            || !ConfigDatabase.GetBool("check_minimum_version", false))
        {
            task.Success();
            task.LogAudit(VersionFiles.NotConfiguredNote);
            yield break;
        }

        using var request = WebRequest.Get(address);
        yield return request;
        if (request.Error is null)
        {
            Judge(request.Text.Trim(), task);
            yield break;
        }

        Log.Warning($"Failed to load minimum version from: {address}");
        task.Retry();
    }

    private void Judge(string minimumText, Task task)
    {
        if (!Version.TryParse(minimumText, out var minimum))
        {
            Log.Error($"Could not parse minimum version: {minimumText}");
            task.Retry();
        }
        else if (minimum > Version.Parse(BuildVersion.ClientVersion))
        {
            task.Failed();
            task.LogAudit("client version is too low");
            onVersionBelowMinimum(minimumText);
        }
        else
        {
            task.LogAudit("client version is valid");
            task.Success();
        }
    }
}
