namespace Game.Live;

/// <summary>Stand-in: the colours and pictures of a live event. It has only the colours that the idle screen asks for.</summary>
public sealed class Theme
{
    public Color primaryMedium = Color.White;
    public Color primaryDark = Color.White;
    public Color currencyMedium = Color.White;
}
