using Backend;
using Engine;
using Engine.Hosting;
using Engine.Platform;

namespace Varrow;

/// <summary>The backend inside this process, with its data in the user's folder. It wakes in the background.</summary>
internal sealed class OwnBackend(UserFolders folders, TimeProvider clock, int seed) : IDisposable
{
    private readonly Task<LocalBackend> _starting = LocalBackend.StartAsync(new BackendOptions
    {
        DataFolder = Path.Combine(folders.Data, "server"),
        Clock = clock,
        Seed = seed,
        OnFault = fault => Log.Exception(fault, "backend"),
    });

    /// <summary>Waits until it is awake.</summary>
    /// <exception cref="CannotStartException"/>
    public Uri Address => Server.Address;

    /// <inheritdoc cref="Address"/>
    public LocalBackend Server => Started
        ?? throw new CannotStartException($"The saved game cannot be opened: {_starting.Exception?.InnerException?.Message}");

    private LocalBackend? Started
    {
        get
        {
            Task.WaitAny(_starting);
            return _starting.IsCompletedSuccessfully ? _starting.Result : null;
        }
    }

    public void Dispose() => Started?.DisposeAsync().AsTask().Wait();
}
