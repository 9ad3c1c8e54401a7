using System.Globalization;
using Engine.Animation;

namespace Game.Ui;

/// <summary>
/// Lets the clips of its object drive writers. An event is named after one of the three methods, and its argument is the
/// index of the writer and the number: "0 1.5".
/// </summary>
public sealed class RichTextWriterAnimationConnector : Component
{
    [Authored] public RichTextWriter[] writers = [];

    public void SetWriterProgress(int index, float progress) => writers.ElementAtOrDefault(index)?.Progress = progress;

    public void AnimateWriterProgress(int index, float duration) => writers.ElementAtOrDefault(index)?.AnimateInText(duration);

    /// <summary>The count stops with this object, not with the writer's.</summary>
    public void AnimateWriterProgressLocalRoutine(int index, float duration)
    {
        if (writers.ElementAtOrDefault(index) is { } writer)
            StartRoutine(writer.Count(duration));
    }

    protected override void OnCreated() => Owner.Get<ClipPlayer>()?.EventReached += Receive;

    private void Receive(ClipEvent reached)
    {
        Action<int, float>? receiver = reached.Name switch
        {
            nameof(SetWriterProgress) => SetWriterProgress,
            nameof(AnimateWriterProgress) => AnimateWriterProgress,
            nameof(AnimateWriterProgressLocalRoutine) => AnimateWriterProgressLocalRoutine,
            _ => null,
        };
        if (receiver is not null && reached.Argument.Split(' ') is [var index, var number])
            receiver(int.Parse(index, CultureInfo.InvariantCulture), float.Parse(number, CultureInfo.InvariantCulture));
    }
}
