namespace Engine;

/// <summary>Lets the routines go on, in the order in which they were started.</summary>
internal sealed class RoutineScheduler
{
    private readonly List<Routine> _routines = [];

    public long Pass { get; private set; }

    public void Start(Routine routine)
    {
        _routines.Add(routine);
        routine.ResumeIfDue();
    }

    public void Resume(Moment moment)
    {
        Pass++;
        for (var index = 0; index < _routines.Count; index++)
        {
            var routine = _routines[index];
            if (routine.Moment == moment && routine.LastPass != Pass)
                routine.ResumeIfDue();
        }

        if (moment == Moment.EndOfFrame)
            _routines.RemoveAll(static routine => routine.IsDone);
    }
}
