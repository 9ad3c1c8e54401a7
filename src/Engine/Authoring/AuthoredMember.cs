using System.Reflection;

namespace Engine.Authoring;

/// <summary>A field or property that content may set.</summary>
public sealed class AuthoredMember
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, AuthoredMember[]> Known = [];

    private AuthoredMember(MemberInfo info)
    {
        Info = info;
        Name = char.ToLowerInvariant(info.Name.TrimStart('_')[0]) + info.Name.TrimStart('_')[1..];
        IsRequired = info.GetCustomAttribute<AuthoredAttribute>()?.Required ?? false;
    }

    public MemberInfo Info { get; }

    /// <summary>
    /// The name as files usually write it: "headerText" for <c>_headerText</c>, "sortOrder" for <c>SortOrder</c>.
    /// </summary>
    public string Name { get; }

    public bool IsRequired { get; }

    public Type Type => Info is FieldInfo stored ? stored.FieldType : ((PropertyInfo)Info).PropertyType;

    /// <summary>
    /// All members of the type: those of base classes first; fields before properties, each in the order of their declaration.
    /// They are set in this order.
    /// </summary>
    public static IReadOnlyList<AuthoredMember> AllOf(Type? type)
    {
        if (type is null)
            return [];
        if (Known.TryGetValue(type, out var members))
            return members;

        var all = type.IsDefined(typeof(AuthoredAttribute), inherit: false);
        var own = type.GetFields(Declared).OrderBy(info => info.MetadataToken)
            .Concat<MemberInfo>(type.GetProperties(Declared).OrderBy(info => info.MetadataToken))
            .Where(info => info.IsDefined(typeof(AuthoredAttribute), inherit: false) || all && IsOpen(info));
        return Known[type] = [.. AllOf(type.BaseType), .. own.Select(info => new AuthoredMember(info))];
    }

    /// <summary>Finds a member by its name in the code, or by that name in any case and without a leading underscore.</summary>
    public static AuthoredMember? Find(Type type, string name) =>
        AllOf(type).FirstOrDefault(member => member.Info.Name == name)
        ?? AllOf(type).LastOrDefault(member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Whether values of this type are written member by member, and copied with their owner.</summary>
    public static bool IsRecord(Type type) => AllOf(type).Count > 0;

    public object? Get(object target) =>
        Info is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)Info).GetValue(target);

    public void Set(object target, object? value)
    {
        if (Info is FieldInfo field)
            field.SetValue(target, value);
        else
            ((PropertyInfo)Info).SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    private static bool IsOpen(MemberInfo info) =>
        info is FieldInfo { IsPublic: true, IsInitOnly: false }
            or PropertyInfo { SetMethod.IsPublic: true, GetMethod.IsPublic: true };
}
