using System.Text.Json.Serialization;

namespace Game.Online.Platform.Announcements;

public sealed class AnnouncementQueryResponse
{
    public List<AnnouncementView> announcements = [];
}

/// <summary>One piece of news, as it stands for this player.</summary>
public sealed class AnnouncementView : VemloClientData
{
    public string id = "";
    public string channel = "";
    public string? startDate;
    public string? endDate;
    public long secondsRemaining;
    public string title = "";
    public string summary = "";
    public string body = "";
    public List<AnnouncementAttachment> attachments = [];
    public bool isRead;
    public bool isClaimed;

    [JsonIgnore]
    public DateTime endDateTime;

    public bool HasClaimsAvailable() => !isClaimed && attachments.Count > 0;
}

public sealed record AnnouncementAttachment(string symbol = "", int count = 0);

public sealed record AnnouncementRequest(List<string> announcements);
