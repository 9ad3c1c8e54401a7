using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;

if (args is not ["show", var name, "--png", var file, .. var rest])
{
    Console.Error.WriteLine("Usage: varrow show NAME --png FILE [--at SECONDS] [--size WIDTHxHEIGHT]");
    return 2;
}

string? Option(string option) => rest.SkipWhile(word => word != option).Skip(1).FirstOrDefault();

Log.Written += entry => Console.Error.WriteLine(entry);
TypeCatalog.Register(System.Reflection.Assembly.Load("Game"));
TypeCatalog.Register(System.Reflection.Assembly.GetExecutingAssembly());
using var host = new HeadlessHost();
Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
Runtime.Renderer.Background = Theme.Current.Colors["night.1"];
var template = Runtime.Assets.Load<Template>(name);
var size = template.Root.Transform.Size is { X: > 0, Y: > 0 } own ? own : Canvas.ReferenceScreen;
host.Resize(Option("--size") is { } pixels ? Values.Parse<Vector2>(pixels.Replace('x', ' '), Theme.Current) : size);
var stage = new SceneObject("Specimen");
stage.Add(new Canvas { ReferenceSize = size });
template.Instantiate(stage);
host.Run(Values.Parse<float>(Option("--at") ?? "0.5", Theme.Current));
host.SavePicture(file);
return 0;
