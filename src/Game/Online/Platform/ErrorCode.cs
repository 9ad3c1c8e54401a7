namespace Game.Online.Platform;

/// <summary>Stand-in: the failure of a platform call, with only what an error dialog reads of it.</summary>
public sealed class ErrorCode(long code, string module, string error) : Exception
{
    public long Code => code;

    public string Module => module;

    public string Error => error;

    public override string ToString() => $"{Code}:3:{Module}:0:{Error}";
}
