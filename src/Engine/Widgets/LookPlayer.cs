using System.Collections;

namespace Engine.Widgets;

/// <summary>Plays the <see cref="Look"/>s of one widget, in real time. It is in no frame's list while they rest.</summary>
internal sealed class LookPlayer(Selectable widget)
{
    private readonly List<Look> _moving = [];
    private Routine? _routine;

    public void Show(Conditions conditions, bool instant)
    {
        _moving.Clear();
        Show(widget.Owner, conditions, instant || !widget.IsRunning);
        if (_moving.Count > 0 && _routine is not { IsDone: false })
            _routine = widget.StartRoutine(Play());
    }

    // Inactive objects too, as a look may switch its own object on.
    private void Show(SceneObject subject, Conditions conditions, bool instant)
    {
        foreach (var component in subject.Components)
        {
            try
            {
                if (component is Look look && look.Show(conditions, instant))
                    _moving.Add(look);
            }
            catch (FormatException problem)
            {
                Log.Error(problem.Message, component);
            }
        }

        for (var index = 0; index < subject.Children.Count; index++)
        {
            if (subject.Children[index].Get<Selectable>() is null)
                Show(subject.Children[index], conditions, instant);
        }
    }

    private IEnumerator Play()
    {
        while (_moving.Count > 0)
        {
            yield return null;
            _moving.RemoveAll(static look => !look.Advance(Time.UnscaledDelta));
        }
    }
}
