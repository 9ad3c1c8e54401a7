namespace Tickwork;

/// <summary>What a content is built from.</summary>
public class ContentParameters
{
    public required IContentData contentData { get; set; }
    public required IContentSavedData contentSavedData { get; set; }
    public required IActionManager actionManager { get; set; }
}
