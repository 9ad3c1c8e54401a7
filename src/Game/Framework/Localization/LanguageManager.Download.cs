namespace Game.Framework;

public sealed partial class LanguageManager
{
    public void Cleanup()
    {
    }

    private void StartDownload() => DoLanguageChange();
}
