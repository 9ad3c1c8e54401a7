using System.Globalization;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Backend;

/// <summary>Runs the backend alone, until it is interrupted.</summary>
internal static class Program
{
    private const string Usage =
        "Options: --port N  --data FOLDER  --content FOLDER  --bundles FOLDER  --seed N  --admin ID  --cheats";

    private const int DefaultPort = 5870;

    private static async Task<int> Main(string[] args)
    {
        if (args is ["help" or "--help" or "-h"])
        {
            Console.WriteLine(Usage);
            return 0;
        }

        try
        {
            await using var backend = await LocalBackend.StartAsync(ReadOptions(new Queue<string>(args)));
            Console.WriteLine($"Listening on {backend.Address}");
            await Interruption();
            return 0;
        }
        catch (Exception problem) when (problem is FormatException or IOException or InvalidDataException)
        {
            Console.Error.WriteLine(problem.Message);
            return 1;
        }
        catch (SocketException problem)
        {
            Console.Error.WriteLine($"The port cannot be opened: {problem.Message}");
            return 1;
        }
    }

    private static BackendOptions ReadOptions(Queue<string> args)
    {
        var home = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        var options = new BackendOptions
        {
            DataFolder = Path.Combine(home, "Varrow", "server"),
            IsShared = true,
            Port = DefaultPort,
        };
        while (args.TryDequeue(out var name))
        {
            options = name switch
            {
                "--port" => options with { Port = Number<ushort>() },
                "--data" => options with { DataFolder = Value() },
                "--content" => options with { ContentFolder = Value() },
                "--bundles" => options with { BundleFolder = Folder() },
                "--seed" => options with { Seed = Number<int>() },
                "--admin" => options with { Admins = [.. options.Admins, Number<long>()] },
                "--cheats" => options with { AllowCheats = true },
                _ => throw new FormatException($"There is no option {name}. {Usage}"),
            };

            string Value() => args.TryDequeue(out var value) && value.Length > 0
                ? value
                : throw new FormatException($"{name} needs a value. {Usage}");

            string Folder() => Value() is var folder && Directory.Exists(folder)
                ? folder
                : throw new FormatException($"{name}: There is no folder \"{folder}\".");

            T Number<T>() where T : IParsable<T> =>
                Value() is var value && T.TryParse(value, CultureInfo.InvariantCulture, out var number)
                    ? number
                    : throw new FormatException($"{name} cannot be \"{value}\". {Usage}");
        }

        if (options.AllowCheats)
            Console.Error.WriteLine("Warning: with --cheats every player is an administrator.");
        return options;
    }

    private static async Task Interruption()
    {
        var interrupted = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Handle);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Handle);
        await interrupted.Task;

        void Handle(PosixSignalContext signal) => signal.Cancel = interrupted.TrySetResult();
    }
}
