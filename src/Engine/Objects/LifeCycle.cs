/*
 * Brings running components to their per-frame callbacks. Component.Reconcile reports each change
 * to Track: a component that starts running goes through _starting, its first frame and _newcomers
 * into the lists, while one that stops leaves them at once. RunFirstFrames therefore has to come
 * before AdmitNewcomers for a component to be listed in the same frame. Condemned things wait in
 * their own queue until DestroyCondemned.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

[InlineArray(3)]
internal struct HookSlots
{
    private int _first;
}

/// <summary>
/// Knows which components are due for which callback. Only those that override a per-frame callback are in its list,
/// so that an idle object costs nothing.
/// </summary>
internal sealed class LifeCycle
{
    /// <summary>
    /// In the order of the first three values of Hook, whose number is the index both here and in
    /// HookSlots.
    /// </summary>
    private readonly HookList[] _lists = [new(Hook.Frame), new(Hook.LateFrame), new(Hook.FixedStep)];
    private readonly Queue<Component> _starting = [];
    private readonly Queue<Component> _newcomers = [];
    private readonly Queue<IDestroyable> _condemned = [];

    public void Track(Component component)
    {
        if (component.IsRunning)
        {
            _starting.Enqueue(component);
            return;
        }

        foreach (var list in _lists)
            list.Remove(component);
    }

    public void RunFirstFrames()
    {
        while (_starting.TryDequeue(out var component))
        {
            // Does nothing if the component has stopped meanwhile or has had its first frame
            // before.
            component.Start();
            _newcomers.Enqueue(component);
        }
    }

    /// <summary>Admits new components, only once a frame, so that none has a late frame without the frame before it.</summary>
    public void AdmitNewcomers()
    {
        while (_newcomers.TryDequeue(out var component))
        {
            if (!component.IsRunning)
                continue;

            foreach (var list in _lists)
                list.AddIfInterested(component);
        }
    }

    public void Run(Hook hook) => _lists[(int)hook].Run();

    public void Condemn(IDestroyable thing) => _condemned.Enqueue(thing);

    public void DestroyCondemned()
    {
        while (_condemned.TryDequeue(out var thing))
            thing.DestroyNow();
    }

    /// <summary>Components in the order of their enabling. Leaving only makes a gap, which the next run closes.</summary>
    private sealed class HookList(Hook hook)
    {
        private readonly List<Component?> _components = [];
        private readonly Dictionary<Type, bool> _interested = [];

        public void AddIfInterested(Component component)
        {
            // One that was switched off and on again can be queued twice; a slot other than 0
            // means it is already listed.
            if (SlotOf(component) != 0 || !Overrides(component.GetType()))
                return;

            _components.Add(component);
            SlotOf(component) = _components.Count;
        }

        public void Remove(Component component)
        {
            if (SlotOf(component) == 0)
                return;

            _components[SlotOf(component) - 1] = null;
            SlotOf(component) = 0;
        }

        public void Run()
        {
            var kept = 0;
            for (var index = 0; index < _components.Count; index++)
            {
                if (_components[index] is not { } component)
                    continue;

                // With A, a gap and C, C moves to index 1 and its slot becomes 2. This comes
                // before the call, so that a Remove from inside the callback clears the right
                // entry.
                if (kept != index)
                {
                    _components[kept] = component;
                    SlotOf(component) = kept + 1;
                }
                kept++;
                component.Call(hook);
            }
            _components.RemoveRange(kept, _components.Count - kept);
        }

        private ref int SlotOf(Component component) => ref component.Slots[(int)hook];

        private bool Overrides(Type type)
        {
            if (_interested.TryGetValue(type, out var overrides))
                return overrides;

            // LateFrame looks up "OnLateFrame", so the names of hook and method must agree. If
            // Component itself declares the method found, no subclass overrides it.
            var method = type.GetMethod($"On{hook}", BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes);
            return _interested[type] = method?.DeclaringType != typeof(Component);
        }
    }
}
