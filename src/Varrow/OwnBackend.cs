using Backend;
using Backend.Storage;
using Engine;
using Engine.Hosting;
using Engine.Platform;

namespace Varrow;

/// <summary>The backend inside this process, with its data in the user's folder. It starts in the background.</summary>
internal sealed class OwnBackend : IDisposable
{
    private readonly BackendOptions _options;
    private Task<LocalBackend> _starting;

    public OwnBackend(UserFolders folders, TimeProvider clock, int seed, bool allowCheats = false)
    {
        _options = new BackendOptions
        {
            DataFolder = Path.Combine(folders.Data, "server"),
            Clock = clock,
            Seed = seed,
            AllowCheats = allowCheats,
            OnFault = Report,
        };
        _starting = LocalBackend.StartAsync(_options);
    }

    /// <inheritdoc cref="Server"/>
    public Uri Address => Server.Address;

    /// <summary>Waits until it has started, and throws whatever has kept it from starting.</summary>
    public LocalBackend Server => _starting.GetAwaiter().GetResult();

    /// <summary>Waits until it has started. Returns false if its database is damaged and the player would rather quit.</summary>
    /// <exception cref="CannotStartException"/>
    public bool AwaitStart(StartTrouble trouble)
    {
        try
        {
            while (Damage() is { } damage)
            {
                if (!trouble.OfferRepair(damage))
                    return false;
                _starting = LocalBackend.StartAsync(_options);
            }

            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            throw trouble.CannotSave(_options.DataFolder, (problem as StorageException)?.Cause ?? problem.Message);
        }
        catch (InvalidDataException problem)
        {
            throw new CannotStartException(problem.Message);
        }
    }

    public void Dispose()
    {
        Task.WaitAny(_starting);
        if (_starting.IsCompletedSuccessfully)
            Server.DisposeAsync().AsTask().Wait();
    }

    /// <summary>Of trouble with the disk, the client tells as soon as it gets the answer.</summary>
    private static void Report(Exception fault)
    {
        if (fault is not StorageException)
            Log.Exception(fault, "backend");
    }

    private StorageException? Damage()
    {
        try
        {
            _ = Server;
            return null;
        }
        catch (StorageException trouble) when (trouble.IsDamage)
        {
            return trouble;
        }
    }
}
