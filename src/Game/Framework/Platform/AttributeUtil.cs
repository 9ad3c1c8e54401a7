using System.Reflection;

namespace Game.Framework;

/// <summary>Finds methods by the attribute they carry.</summary>
public static class AttributeUtil
{
    /// <summary>The methods of all loaded code that carry or inherit the attribute and take that many parameters.</summary>
    public static List<MethodInfo> GetMethodsInAllAssemblies(Type attributeType, BindingFlags flags, int paramLength) =>
    [
        .. from assembly in AppDomain.CurrentDomain.GetAssemblies()
           from type in LoadableTypes(assembly)
           from method in type.GetMethods(flags)
           where method.IsDefined(attributeType, inherit: true) && method.GetParameters().Length == paramLength
           select method,
    ];

    private static IEnumerable<Type> LoadableTypes(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException partly)
        {
            return partly.Types.OfType<Type>();
        }
    }
}
