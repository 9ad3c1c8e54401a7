using BenchmarkDotNet.Running;

// In this process, so that a benchmark finds the content and the native libraries where the game does.
string[] defaults = args.Contains("--job") ? ["--inProcess"] : ["--inProcess", "--job", "short"];
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run([.. args, .. defaults]);
