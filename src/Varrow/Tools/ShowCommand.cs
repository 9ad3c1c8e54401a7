using Backend;
using Engine;
using Engine.Assets;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;
using Game.Framework;

namespace Varrow.Tools;

/// <summary>Shows one authored thing: in a window that follows changes of the content, or as a picture.</summary>
internal sealed class ShowCommand(string name, string language, Vector2? size)
{
    public static int Run(Arguments arguments)
    {
        var png = arguments.Option("--png");
        var size = arguments.Option<Vector2>("--size");
        var language = arguments.Option("--language") ?? "en";
        var inSoftware = arguments.Flag("--software");
        var inGame = arguments.Flag("--in-game");

        // The buttons of some panels appear only after a second.
        var at = arguments.Option<float>("--at") ?? (inGame ? 1.5f : 0.5f);
        var start = new HeadStart(arguments.Option("--building"), arguments.Option("--owning") ?? "")
        {
            IsAutomated = arguments.Flag("--automated"),
            WithTutorials = arguments.Flag("--tutorials"),
            WithStory = arguments.Flag("--story"),
        };
        var name = arguments.Word();
        arguments.ExpectNoMore();
        if (size is { X: < 1 or > 16384 } or { Y: < 1 or > 16384 })
            throw new UsageException("--size: Expected between 1 and 16384 pixels each way.");
        if (LanguageManager.Parse(language) is null)
            throw new UsageException($"--language: Expected a code such as \"en\", not \"{language}\".");

        if (name is null && !inGame)
            return ListSpecimens();

        var command = new ShowCommand(name ?? "", language, size);
        if (inGame)
            return command.TakePictureInGame(png ?? throw new UsageException("--in-game needs --png."), at, start);
        return png is null ? command.ShowInWindow(inSoftware) : command.TakePicture(png, at);
    }

    private static void Save(HeadlessHost host, string file)
    {
        try
        {
            host.SavePicture(file);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            throw new UsageException($"--png: {problem.Message}");
        }
    }

    private static int ListSpecimens()
    {
        using var host = new HeadlessHost();
        AuthoredContent.Mount();
        foreach (var name in SpecimenStage.Names)
            Console.WriteLine(name["specimens/".Length..]);
        return 0;
    }

    private int TakePicture(string file, float seconds)
    {
        using var host = new HeadlessHost();
        if (Load() is not { } natural)
            return 1;

        host.Resize(size ?? natural);
        host.Run(seconds);
        Save(host, file);
        if (host.Errors.Any(error => error.ToString().Contains("No service found")))
            Console.Error.WriteLine($"{name} needs a running game: add --in-game.");
        return host.Errors.Any() ? 1 : 0;
    }

    private int TakePictureInGame(string file, float seconds, HeadStart start)
    {
        using var game = new HeadlessGame(size ?? Canvas.ReferenceScreen);
        LanguageManager.SetLanguage(language);
        try
        {
            game.Start(start);
        }
        catch (Exception problem) when (problem is ArgumentException or FormatException)
        {
            throw new UsageException(problem.Message);
        }

        if (PanelStage.Find(name) is { } panel)
            game.Open(panel.systemType);
        else if (name.Length > 0)
            Guard.Raise(() => game.PutInFront(name));
        game.Host.Run(seconds);
        Save(game.Host, file);
        return game.Host.Errors.Any() ? 1 : 0;
    }

    private int ShowInWindow(bool inSoftware)
    {
        var options = new WindowOptions($"Varrow: {name}", UserFolders.Of("Varrow specimens")) { DrawInSoftware = inSoftware };
        using var host = new WindowHost(size is { } chosen ? options with { Size = chosen } : options);
        Load();
        using var watcher = new FolderWatcher(AuthoredContent.Folder, () => Load());
        host.Run();
        return 0;
    }

    private Vector2? Load()
    {
        try
        {
            AuthoredContent.Mount(language);
            return SpecimenStage.Show(name);
        }
        catch (ContentException problem)
        {
            Log.Error(problem.Message);
            SpecimenStage.ShowProblem(problem.Message);
            return null;
        }
    }
}
