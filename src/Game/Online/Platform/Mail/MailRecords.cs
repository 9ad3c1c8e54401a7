using System.Text.Json.Serialization;

namespace Game.Online.Platform.Mail;

public enum MailState
{
    Read = 0,
    Unread = 1,
    Deleted = 2,
}

public enum MailAttachmentState
{
    New = 0,
    Accepted = 1,
}

public sealed record MailQueryResponse(int unreadCount);

public sealed record SearchMailResponse(List<SearchMailResponseClause> results);

/// <summary>The answer to the request's clause of the same name.</summary>
public sealed record SearchMailResponseClause(int count, string name, List<MailMessage> content);

public sealed record ListMailResponse(List<MailMessage>? result);

/// <summary>One message of the player's mail.</summary>
public sealed class MailMessage
{
    public long id;
    public long sent;
    public long receiverGamerTag;
    public long senderGamerTag;
    public string category = "";
    public string subject = "";
    public string body = "";
    public string state = "";
    public string? expires;
    public List<MailAttachment> attachments = [];

    [JsonIgnore]
    public MailState MailState => Enum.Parse<MailState>(state);

    [JsonIgnore]
    public bool HasNewAttachments => attachments.Exists(attachment => attachment.MailAttachmentState == MailAttachmentState.New);
}

/// <summary>A reward that comes with a message.</summary>
public sealed record MailAttachment(long id, MailAttachmentEntitlement wrapped, string state, long target)
{
    [JsonIgnore]
    public MailAttachmentState MailAttachmentState => Enum.Parse<MailAttachmentState>(state);
}

public sealed record MailAttachmentEntitlement(string symbol, string? specialization, string? action, int quantity);

/// <summary>Changes to any number of messages, which the platform makes all or not at all.</summary>
public sealed class MailUpdateRequest
{
    public List<MailUpdateEntry> updateMailRequests = [];

    /// <summary>Adds one change and returns this request, so that calls can be chained.</summary>
    public MailUpdateRequest Add(long id, MailState state, bool acceptAttachments, string? expires = null)
    {
        updateMailRequests.Add(new MailUpdateEntry(id, new MailUpdate(id, state.ToString(), expires, acceptAttachments)));
        return this;
    }
}

public sealed record MailUpdateEntry(long id, MailUpdate update);

public sealed record MailUpdate(long mailId, string state, string? expires, bool acceptAttachments);
