using Backend;
using Engine;
using Engine.Assets;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;
using Game.Framework;

namespace Varrow.Tools;

/// <summary>Shows one authored thing: in a window that follows changes of the content, or as a picture.</summary>
internal sealed class ShowCommand
{
    private readonly string _name;
    private readonly string _language;
    private readonly Vector2? _size;

    private ShowCommand(string name, string language, Vector2? size) => (_name, _language, _size) = (name, language, size);

    public static int Run(Arguments arguments)
    {
        var (png, at, size) = (arguments.Option("--png"), arguments.Option<float>("--at"), arguments.Option<Vector2>("--size"));
        var (language, inSoftware) = (arguments.Option("--language") ?? "en", arguments.Flag("--software"));
        var inGame = arguments.Flag("--in-game");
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

        if (name is null && !inGame)
            return ListSpecimens();

        var command = new ShowCommand(name ?? "", language, size);
        if (inGame)
            return command.TakePictureInGame(png ?? throw new UsageException("--in-game needs --png."), at ?? 0.5f, start);
        return png is null ? command.ShowInWindow(inSoftware) : command.TakePicture(png, at ?? 0.5f);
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

        host.Resize(_size ?? natural);
        host.Run(seconds);
        host.SavePicture(file);
        if (host.Errors.Any(error => error.ToString().Contains("No service found")))
            Console.Error.WriteLine($"{_name} needs a running game: add --in-game.");
        return host.Errors.Any() ? 1 : 0;
    }

    private int TakePictureInGame(string file, float seconds, HeadStart start)
    {
        using var game = new HeadlessGame(_size ?? Canvas.ReferenceScreen);
        LanguageManager.SetLanguage(_language);
        try
        {
            game.Start(start);
        }
        catch (Exception problem) when (problem is ArgumentException or FormatException)
        {
            throw new UsageException(problem.Message);
        }

        if (PanelStage.Find(_name) is { } panel)
            game.Open(panel.systemType);
        else if (_name.Length > 0)
            Guard.Raise(() => game.PutInFront(_name));
        game.Host.Run(seconds);
        game.Host.SavePicture(file);
        return game.Host.Errors.Any() ? 1 : 0;
    }

    private int ShowInWindow(bool inSoftware)
    {
        var options = new WindowOptions($"Varrow: {_name}", UserFolders.Of("Varrow specimens")) { DrawInSoftware = inSoftware };
        using var host = new WindowHost(_size is { } size ? options with { Size = size } : options);
        Load();
        using var watcher = new FolderWatcher(AuthoredContent.Folder, () => Load());
        host.Run();
        return 0;
    }

    private Vector2? Load()
    {
        try
        {
            AuthoredContent.Mount(_language);
            return SpecimenStage.Show(_name);
        }
        catch (ContentException problem)
        {
            Log.Error(problem.Message);
            SpecimenStage.ShowProblem(problem.Message);
            return null;
        }
    }
}
