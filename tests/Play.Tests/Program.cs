using System.Reflection;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Play.Tests;

/// <summary>
/// Runs all played tests, or with "--share 2/6" the second of six parts of them. The game's static state allows only one game in
/// a process, so <c>dotnet test</c> starts this program once for each project in <c>tests/Play.Shares</c>.
/// </summary>
internal static class Program
{
    private static Task<int> Main(string[] args)
    {
        // "dotnet test" speaks a protocol of its own; everybody else gets the runner's usual command line.
        if (!args.Contains("--server"))
            return ConsoleRunner.Run(args);

        if (args is ["--share", var share, .. var options])
            args = [.. options, "--filter-method", .. TestsOf(share)];
        return TestPlatformTestFramework.RunAsync(args, SelfRegisteredExtensions.AddSelfRegisteredExtensions);
    }

    /// <summary>Deals the methods out in turn, which spreads the slow classes over all parts.</summary>
    private static IEnumerable<string> TestsOf(string share)
    {
        var numbers = Array.ConvertAll(share.Split('/'), int.Parse);
        var (own, parts) = (numbers[0], numbers[1]);
        return typeof(Program).Assembly.GetTypes()
            .Where(type => !type.IsAbstract)
            .SelectMany(type => type.GetMethods())
            .Where(method => method.IsDefined(typeof(FactAttribute)))
            .Select(method => $"{method.ReflectedType!.FullName}.{method.Name}")
            .Order(StringComparer.Ordinal)
            .Where((_, index) => index % parts == own - 1);
    }
}
