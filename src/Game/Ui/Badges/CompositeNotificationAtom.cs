namespace Game.Ui;

/// <summary>A badge that is on while any of several others is.</summary>
public sealed class CompositeNotificationAtom : NotificationAtom
{
    private int _counter;

    public CompositeNotificationAtom(params NotificationAtom[] atoms)
    {
        foreach (var atom in atoms)
            atom.OnUpdate += isOn => Count(isOn ? 1 : -1);
        Count(atoms.Count(atom => atom.IsOn));
    }

    private void Count(int more)
    {
        _counter += more;
        Set(_counter > 0);
    }
}
