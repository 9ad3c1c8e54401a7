using System.Reflection;
using Engine.Authoring;

namespace Engine.Animation;

/// <summary>
/// A property of one object, found by name once and used through typed delegates from then on. The name is "Active", a property
/// of the transform ("Scale") or of a component ("Box.Color"), and may go on to one number of it ("Position.Y", "Box.Color.A").
/// </summary>
public abstract class AnimatedProperty
{
    private protected AnimatedProperty() { }

    public abstract Type Type { get; }

    /// <param name="path">Of the object, from <paramref name="root"/> downwards; empty for the root itself.</param>
    /// <exception cref="FormatException">There is no such object or property. The message says what there is.</exception>
    public static AnimatedProperty Bind(SceneObject root, string path, string name)
    {
        var subject = path == "" ? root : Scope.Descend(root, path);
        var steps = name.Split('.');
        if (steps is ["Active"])
            return new AnimatedProperty<bool>(() => subject.ActiveSelf, active => subject.ActiveSelf = active);

        var ofTransform = PropertiesOf(subject.Transform).Select(property => property.Name).ToArray();
        if (ofTransform.Contains(steps[0]))
            return Bind(subject.Transform, steps);

        var components = subject.Components.ToArray();
        if (steps is [var kind, _, ..] && Array.Find(components, each => KindsOf(each).Contains(kind)) is { } component)
            return Bind(component, steps[1..]);

        string[] known = ["Active", .. ofTransform, .. components.SelectMany(KindsOf)];
        throw new FormatException($"Expected a property of the transform of \"{subject.Name}\", "
            + $"or one of its components and a property, not \"{name}\".{Spelling.Suggest(steps[0], known)}");
    }

    /// <inheritdoc cref="Bind(SceneObject, string, string)"/>
    public static AnimatedProperty<T> Bind<T>(SceneObject root, string path, string name)
    {
        var property = Bind(root, path, name);
        return property as AnimatedProperty<T>
            ?? throw new FormatException($"Expected a {typeof(T).Name}, but \"{name}\" is a {property.Type.Name}.");
    }

    internal abstract Channel Follow(Track track);

    private static AnimatedProperty Bind(object target, string[] steps)
    {
        var info = PropertiesOf(target).FirstOrDefault(property => property.Name == steps[0]) ?? throw new FormatException(
            $"{target.GetType().Name} has no property \"{steps[0]}\" to animate."
            + Spelling.Suggest(steps[0], PropertiesOf(target).Select(property => property.Name)));

        var whole = (AnimatedProperty)Activator.CreateInstance(
            typeof(AnimatedProperty<>).MakeGenericType(info.PropertyType),
            info.GetMethod!.CreateDelegate(typeof(Func<>).MakeGenericType(info.PropertyType), target),
            info.SetMethod!.CreateDelegate(typeof(Action<>).MakeGenericType(info.PropertyType), target))!;
        return steps.Length == 1 ? whole : NumberOf(whole, string.Join('.', steps[1..]));
    }

    private static AnimatedProperty<float> NumberOf(AnimatedProperty whole, string name) => (whole, name) switch
    {
        (AnimatedProperty<Vector2> vector, "X" or "Y") when "XY".IndexOf(name[0]) is var index =>
            new(() => vector.Value[index], number => vector.Value = vector.Value.WithElement(index, number)),
        (AnimatedProperty<Color> color, "R" or "G" or "B" or "A") when "RGBA".IndexOf(name[0]) is var index =>
            new(() => color.Value.ToVector()[index],
                number => color.Value = Color.FromVector(color.Value.ToVector().WithElement(index, number))),
        _ => throw new FormatException($"A {whole.Type.Name} has no number \"{name}\"."),
    };

    private static IEnumerable<PropertyInfo> PropertiesOf(object target) =>
        target.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(property => property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true });

    /// <summary>Its class and those above, so that "Graphic.Color" suits whatever is drawn there.</summary>
    private static IEnumerable<string> KindsOf(Component component)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
            yield return type.Name;
    }
}

/// <inheritdoc/>
public sealed class AnimatedProperty<T>(Func<T> get, Action<T> set) : AnimatedProperty
{
    public override Type Type => typeof(T);

    public T Value
    {
        get => get();
        set => set(value);
    }

    internal override Channel Follow(Track track) => new Channel<T>(this, track.KeysAs<T>());
}
