using System.Reflection;

/// <summary>Finds subclasses among the game's own classes, and members including the private ones of base classes.</summary>
public static class TypeExtension
{
    public delegate Assembly[] GetAssembliesHandler();

    public delegate Type[] GetTypesHandler(Assembly assembly);

    /// <summary>Returns the assemblies to search. Can be replaced by tools.</summary>
    public static GetAssembliesHandler GetAssemblies { get; set; } = AppDomain.CurrentDomain.GetCachedAssemblies;

    public static GetTypesHandler GetTypes { get; set; } = Reflection_Extension.GetCachedTypes;

    internal static IEnumerable<Type> OwnTypes => OwnAssemblies.SelectMany(it => GetTypes(it));

    private static IEnumerable<Assembly> OwnAssemblies => GetAssemblies().Where(it => it.IsCustomGenerated());

    [PublicAPI]
    public static void SetCachedHandlers()
    {
        GetAssemblies = AppDomain.CurrentDomain.GetCachedAssemblies;
        GetTypes = Reflection_Extension.GetCachedTypes;
    }

    public static Type[] GetTypesInternal(Assembly assembly) => assembly.GetTypes();

    /// <summary>Returns all direct and indirect subclasses in the game's assemblies and in the assembly of the class.</summary>
    public static IEnumerable<Type> GetDerivedTypes(this Type type) => type.IsSealed
        ? []
        : OwnAssemblies.Append(type.Assembly).Distinct().SelectMany(it => GetTypes(it))
            .Where(other => other.IsSubclassOf(type) && !other.ContainsGenericParameters);

    [PublicAPI]
    public static int CountDerivedTypes(this Type type) => type.GetDerivedTypes().Count();

    /// <summary>Returns the most derived subclass, or the class itself if it has none.</summary>
    /// <exception cref="InvalidOperationException">Several subclasses don't derive from each other.</exception>
    public static Type FindDerivedType(this Type type) => type.GetDerivedTypes().Aggregate(type, (best, other) =>
        other.IsSubclassOf(best) ? other
        : best.IsSubclassOf(other) ? best
        : throw new InvalidOperationException($"Found more than one type derived from {type.Name}. Found {other.Name} and {best.Name}."));

    /// <param name="genericType">A generic type definition, such as <c>List&lt;&gt;</c>.</param>
    [PublicAPI]
    public static bool IsSubclassOfGeneric(this Type toCheck, Type genericType) =>
        toCheck != genericType && toCheck.AndBases().Any(type => type.IsGenericType && type.GetGenericTypeDefinition() == genericType);

    public static FieldInfo? GetFieldIncludeBase(this Type type, string varName, BindingFlags bindFlags) => type.FindField(varName, bindFlags);

    /// <summary>Finds a member in the class or the nearest base class that has it. This includes private members of base classes.</summary>
    public static T? FindMember<T>(this Type type, string name, BindingFlags binding) where T : MemberInfo =>
        type.AndBases().SelectMany(each => each.GetMember(name, binding)).OfType<T>().FirstOrDefault();

    [PublicAPI]
    public static MemberInfo? FindMember(this Type type, string name, BindingFlags binding) => type.FindMember<MemberInfo>(name, binding);

    public static FieldInfo? FindField(this Type type, string name, BindingFlags binding) => type.FindMember<FieldInfo>(name, binding);

    public static MethodInfo? FindMethod(this Type type, string name, BindingFlags binding) => type.FindMember<MethodInfo>(name, binding);

    public static PropertyInfo? FindProperty(this Type type, string name, BindingFlags binding) => type.FindMember<PropertyInfo>(name, binding);

    /// <summary>Returns the methods with exactly this signature.</summary>
    public static IEnumerable<MethodInfo> GetMethods(this Type type, BindingFlags binding, Type returnType, params Type[]? parameterTypes) =>
        type.GetMethods(binding).Where(method =>
            method.ReturnType == returnType && method.GetParameters().Select(it => it.ParameterType).SequenceEqual(parameterTypes ?? []));

    /// <summary>Returns the public methods with exactly this signature.</summary>
    [PublicAPI]
    public static IEnumerable<MethodInfo> GetMethods(this Type type, Type returnType, params Type[]? parameterTypes) =>
        type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static, returnType, parameterTypes);

    private static IEnumerable<Type> AndBases(this Type type)
    {
        for (var each = type; each is not null; each = each.BaseType)
            yield return each;
    }
}

public static class AssemblyExtension
{
    /// <summary>Whether this is the game's own code, not the engine, a library, a test or the service.</summary>
    public static bool IsCustomGenerated(this Assembly assembly) => assembly.GetName().Name is "Core" or "Shared" or "Client";
}
