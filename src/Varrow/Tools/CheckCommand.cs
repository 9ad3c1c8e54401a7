using Backend.Definitions;
using Engine;
using Engine.Authoring;
using Engine.Hosting;
using Game.Framework;
using Varrow.Tools.Climb;

namespace Varrow.Tools;

/// <summary>Finds what is wrong in the content before a player does.</summary>
internal static class CheckCommand
{
    public static int Run(Arguments arguments)
    {
        var isQuick = arguments.Flag("--quick");
        arguments.ExpectNoMore();
        var isInOrder = Report("files", CheckFiles());
        isInOrder &= Report("texts", CheckTexts());
        isInOrder &= Report("specimens", PlaySpecimens());
        if (!Report("definitions", CheckDefinitions()))
        {
            Console.WriteLine("the rest: not checked, because no game starts with these definitions");
            return 1;
        }

        isInOrder &= Report("art", ArtCheck.Run());
        isInOrder &= Report("panels", CheckPanels(out var gameStarts));
        if (!gameStarts)
        {
            Console.WriteLine("the rest: not checked, because the game does not start");
            return 1;
        }

        isInOrder &= Report("tutorials", TutorialCheck.Run(AuthoredContent.Folder));
        isInOrder &= Report("goals", GoalCheck.Run(AuthoredContent.Folder));
        isInOrder &= isQuick || Report("climb", PlayClimb());
        isInOrder &= isQuick || Report("events", PlayEvents());
        return isInOrder ? 0 : 1;
    }

    private static bool Report(string subject, IReadOnlyList<string> findings)
    {
        Console.WriteLine($"{subject}: {(findings.Count == 0 ? "in order" : $"{findings.Count} wrong")}");
        foreach (var finding in findings)
            Console.WriteLine($"  {finding}");
        return findings.Count == 0;
    }

    private static IReadOnlyList<string> CheckFiles()
    {
        using var host = new HeadlessHost();
        AuthoredContent.Mount();
        return ContentCheck.Run();
    }

    private static IReadOnlyList<string> CheckDefinitions() =>
        DefinitionCheck.Run(AuthoredContent.Folder) is { Count: > 0 } problems
            ? problems
            : GoalCheck.FindUnknown(AuthoredContent.Folder);

    /// <summary>Panels are played from the packed bundles, and a verdict on those of an older build would mislead.</summary>
    private static IReadOnlyList<string> CheckPanels(out bool gameStarts)
    {
        gameStarts = true;
        return AuthoredContent.ChangedSinceBuild() is { } file
            ? [$"Not checked: {file} has changed since the bundles were packed. Build first, as \"dotnet run\" does."]
            : PanelCheck.Run(out gameStarts);
    }

    private static IReadOnlyList<string> PlayClimb()
    {
        var (timeline, findings) = ClimbCheck.Run(AuthoredContent.Folder);
        Console.WriteLine(string.Join('\n', [Lamp.Heading, .. timeline]));
        return findings;
    }

    private static IReadOnlyList<string> PlayEvents()
    {
        var (timeline, findings) = EventCheck.Run(AuthoredContent.Folder);
        Console.WriteLine(string.Join('\n', [Lamp.Heading.Replace("lamp lit", " all won"), .. timeline]));
        return findings;
    }

    private static IReadOnlyList<string> CheckTexts()
    {
        var code = Path.GetFullPath("../src/Game", AuthoredContent.Folder);
        var errors = LanguageCheck.Run(AuthoredContent.Folder, code)
            .Concat(LanguageCheck.FindUnused(AuthoredContent.Folder, Path.GetDirectoryName(code)!));
        return [.. errors.Select(error => error.ToString())];
    }

    /// <summary>Some faults show only in a thing that runs and is drawn.</summary>
    private static IReadOnlyList<string> PlaySpecimens()
    {
        using var host = new HeadlessHost(new HeadlessOptions { ScreenSize = new Vector2(552, 310) });
        AuthoredContent.Mount();
        foreach (var name in SpecimenStage.Names.ToArray())
        {
            Guard.Raise(() => SpecimenStage.Show(name));
            host.Run(seconds: 2, step: 0.1);
            host.TakePicture().Dispose();
        }
        return [.. host.Errors.Select(error => $"{error with { Exception = null }}").Distinct()];
    }
}
