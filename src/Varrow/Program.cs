using Engine;
using Engine.Authoring;
using Engine.Hosting;
using Varrow.Tools;

namespace Varrow;

internal static class Program
{
    private const string Verbose = "--verbose";

    private const string Usage = """
        varrow [LINK]              play; varrow://play?server=NAME chooses a configuration
            --server ADDRESS       with a backend that runs elsewhere on this machine
            --data FOLDER          with progress and settings kept in this folder
            --cheats               as an administrator, whose F1 opens the console; for this run only
            --software             without OpenGL
            --opengl               with OpenGL, even if no graphics card is behind it
        varrow show [NAME]         look at one panel, template, picture or character, and follow changes of its files
            --png FILE             write a picture of it instead, and end
            --at SECONDS           taken this long after its start
            --size WIDTHxHEIGHT    in pixels
            --language CODE        with the texts of this language
            --software             without OpenGL
            --in-game              the game of a new player, from the packed bundles, with NAME in front; with --png
              --building ID        who begins in this building
              --owning LIST        with these things: "500 brass, 20 wick, odo level 3"
              --automated          with every machine bought and automated
              --tutorials, --story which otherwise count as completed and seen
        varrow check               find what is wrong in the content
            --quick                without playing the climb and the events
        varrow ... --verbose       print the whole log, not only its errors
        """;

    private static int Main(string[] args)
    {
        Terminal.Attach();
        var threshold = args switch
        {
            _ when args.Contains(Verbose) => LogLevel.Info,
            ["show" or "check", ..] => LogLevel.Warning,
            _ => LogLevel.Error,
        };
        using var log = new LogPrinter(Console.Error) { Threshold = threshold };
        try
        {
            return Run([.. args.Where(word => word != Verbose)]);
        }
        catch (UsageException problem)
        {
            Console.Error.WriteLine($"{problem.Message}\n\n{Usage}");
            return 2;
        }
        catch (CannotStartException problem)
        {
            Console.Error.WriteLine(problem.Message);
            return 1;
        }
    }

    private static int Run(string[] args)
    {
        TypeCatalog.Register(typeof(Program).Assembly);
        Game.Shell.GameSession.RegisterTypes();
        switch (args)
        {
            case ["show", .. var rest]:
                return ShowCommand.Run(new Arguments(rest));
            case ["check", .. var rest]:
                return CheckCommand.Run(new Arguments(rest));
            case ["help" or "--help" or "-h"]:
                Console.WriteLine(Usage);
                return 0;
            default:
                return PlayCommand.Run(new Arguments(args));
        }
    }
}
