using Bench.Frames;
using BenchmarkDotNet.Running;

if (args is ["screens", ..])
    return EveryScreen.Run(args.ElementAtOrDefault(1) ?? "") ? 0 : 1;

// In this process, so that a benchmark finds the content and the native libraries where the game does.
string[] defaults = args.Contains("--job") ? ["--inProcess"] : ["--inProcess", "--job", "short"];
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run([.. args, .. defaults]);
return 0;
