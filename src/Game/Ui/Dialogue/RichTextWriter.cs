using System.Collections;

namespace Game.Ui;

/// <summary>Reveals the label of its object letter by letter. No word moves meanwhile, and no half of a tag is seen.</summary>
public sealed class RichTextWriter : Component
{
    private Routine? _counting;

    public Text Label => field ??= Owner.GetOrAdd<Text>();

    /// <summary>The share of the text that is seen.</summary>
    public float Progress
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Label.VisibleCharacters = field < 1 ? (int)(Label.CharacterCount * field) : int.MaxValue;
        }
    }

    public void AnimateInText(float duration)
    {
        _counting?.Stop();
        _counting = StartRoutine(Count(duration));
    }

    public void Finish()
    {
        _counting?.Stop();
        Progress = 1;
    }

    internal IEnumerator Count(float duration)
    {
        for (var elapsed = 0f; elapsed < duration; elapsed += Time.Delta)
        {
            Progress = elapsed / duration;
            yield return null;
        }
        Progress = 1;
    }

    protected override void OnCreated() => Progress = Progress;
}
