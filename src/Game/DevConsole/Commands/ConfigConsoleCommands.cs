using Game.Online.Platform;

namespace Game.DevConsole;

/// <summary>The configuration on the developer console.</summary>
[VexorConsoleCommandProvider]
public sealed class ConfigConsoleCommands
{
    private static VexorConsole Console => VexorConsole.Current;

    [VexorConsoleCommand("Config", "Manipulate config values.",
        "CONFIG [list | get <name> | set <name> <value> | reset [name] | usefile [filename]]")]
    public string Config(string[] args) => args switch
    {
        [] or ["get"] or ["set"] or ["set", _] => Help(),
        ["list", ..] => string.Join("\n   ", ["Config Variables:", .. ConfigDatabase.GetAllValueNames().Select(Describe)]),
        ["get", var name, ..] => Report(name),
        ["set", var name, var value, ..] => Report(name, () => ConfigDatabase.SetString(name, value, persist: true)),
        ["reset"] => ResetAll(),
        ["reset", var name, ..] => Report(name, () => ConfigDatabase.Reset(name)),
        ["usefile"] => "File Name Needed",
        ["usefile", var file, ..] => UseFile(file is "demo" or "ci" or "daily" or "defaults" ? "config-" + file : file),
        [var word, ..] => $"Unrecognized Config Command: {word}\n\n{Help()}",
    };

    private static string Help() => Console.Help("Config");

    private static string Describe(string name)
    {
        var value = ConfigDatabase.GetString(name);
        return $"{name} = {(Words.IsSecretSetting(name) ? Console.Secret(value) : value)}";
    }

    private static string Report(string name, Action? change = null)
    {
        try
        {
            change?.Invoke();
            return Describe(name);
        }
        catch (KeyNotFoundException unknown)
        {
            return $"Invalid config variable: {name} {unknown}";
        }
    }

    private static string ResetAll()
    {
        foreach (var name in ConfigDatabase.GetAllValueNames())
            ConfigDatabase.Reset(name);
        return "Resetting all config variables...";
    }

    private static string UseFile(string name)
    {
        try
        {
            if (!ConfigDatabase.HasConfigFile(name))
                return $"Cannot find config file {name}.txt in Resource directory";

            ConfigDatabase.SetPreferredConfigFile(name);
            ConfigDatabase.SetConfigValuesFromFile(name);
            ForgetAuthToken();
            return $"Config Set to: {name} and Auth Token has been reset.  Restart Game to reconnect.";
        }
        catch (Exception error)
        {
            return $"Invalid config file : {name} {error}";
        }
    }

    // Two environments may share their ids, and one must not be sent the token of the other.
    private static void ForgetAuthToken() =>
        new AccessTokenStorage().DeleteTokenForRealm(ConfigDatabase.GetString("cid"), ConfigDatabase.GetString("pid"));
}
