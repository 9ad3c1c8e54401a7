/*
 * Send builds a signed form from the table's fields, posts it, and yields until the answer arrives
 * or the deadline passes. The handler hears of either outcome and gets the table back, so it can
 * tell which data the outcome concerns. A timeout comes as an empty response with the status
 * Incomplete.
 */
using System.Collections;
using Engine.Platform;
using Game.Analytics.Core;

namespace Game.Analytics.Tallykeep;

public delegate void TallykeepResponseHandler(string response, WebRequestStatus status, EventTable data, string? error);

/// <summary>Posts one table to the event server as a signed form.</summary>
public sealed class TallykeepRequest(string url, EventTable eventData)
{
    public TallykeepResponseHandler? onResponseCallback { get; init; }

    /// <summary>True whenever it is not being sent.</summary>
    public bool isDone { get; private set; } = true;

    /// <summary>The form's fields, without a signature.</summary>
    public EventTable FormatData()
    {
        var formatted = eventData.AsTexts();
        formatted.Remove(HMACAuthenticator.SignatureKey);
        return formatted;
    }

    public IEnumerator Send(TallykeepConfig config)
    {
        // An iterator's body does not run until its first step, so isDone stays true between the
        // call of Send and that step.
        isDone = false;
        try
        {
            var (body, contentType) = SignedForm(config.appSecret).Encode();
            using var request = new WebRequest(HttpMethod.Post, url) { Body = body, ContentType = contentType }.Send();
            var endTime = Time.UtcNow.AddSeconds(config.requestTimeOut);
            yield return Wait.Until(() => request.IsDone || Time.UtcNow > endTime);

            // The wait also ends at the deadline, so this asks again which of the two it was.
            if (request.IsDone)
                onResponseCallback?.Invoke(request.Text, request.GetResponseCategory(), eventData, request.Error);
            else
                onResponseCallback?.Invoke("", WebRequestStatus.Incomplete, eventData, "Request Timed Out");
        }
        finally
        {
            // Comes after the handler, which therefore still sees isDone as false.
            isDone = true;
        }
    }

    private WebForm SignedForm(string secret)
    {
        var fields = FormatData();
        HMACAuthenticator.SignData(fields, secret);
        var form = new WebForm();
        foreach (var (name, text) in fields)
            form.AddField(name, EventTable.TextOf(text));
        return form;
    }
}
