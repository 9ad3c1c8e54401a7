using Backend.Storage;

namespace Backend;

/// <summary>Everything a backend takes from the outside: its folders, its port, its clock and its dice.</summary>
public sealed record BackendOptions
{
    /// <summary>Where accounts and progress are kept. It is created when it is missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The folder that holds <c>definitions</c>.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The packed bundles, served as they lie. Without it there is no content server.</summary>
    public string? BundleFolder { get; init; }

    /// <summary>
    /// Whether several people play here. A damaged save then keeps only its own player out. Otherwise the backend does not start
    /// if it is the save of whoever played last, so that they can be offered the copy.
    /// </summary>
    public bool IsShared { get; init; }

    /// <summary>The loopback port to listen on; 0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>The computer's clock; or the <see cref="GameClock"/> that a client in the same process goes by.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Decides every roll of the game. Tokens and codes are secrets and never come from it.</summary>
    public int Seed { get; init; }

    /// <summary>Makes every account an administrator, whose forced claims and cheats are honoured.</summary>
    public bool AllowCheats { get; init; }

    /// <summary>The accounts that are administrators even without <see cref="AllowCheats"/>.</summary>
    public IReadOnlyList<long> Admins { get; init; } = [];

    /// <summary>Hears of the backend's own faults, and of trouble with the disk. A refused request is neither.</summary>
    public Action<Exception> OnFault { get; init; } = fault =>
        Console.Error.WriteLine(fault is StorageException ? fault.Message : fault.ToString());

    /// <summary>Whether the account may use the console and its cheats. It is never stored, so it ends with the run.</summary>
    public bool IsAdmin(long account) => AllowCheats || Admins.Contains(account);
}
