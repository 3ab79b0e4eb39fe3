using System.Reflection;

/// <summary>Finds subclasses among the game's own classes, and members that a base class keeps to itself.</summary>
public static class TypeExtension
{
    public delegate Assembly[] GetAssembliesHandler();

    public delegate Type[] GetTypesHandler(Assembly assembly);

    /// <summary>Every search lists the assemblies by this; a tool may put its own here.</summary>
    public static GetAssembliesHandler GetAssemblies { get; set; } = AppDomain.CurrentDomain.GetCachedAssemblies;

    public static GetTypesHandler GetTypes { get; set; } = Reflection_Extension.GetCachedTypes;

    internal static IEnumerable<Type> OwnTypes => OwnAssemblies.SelectMany(it => GetTypes(it));

    private static IEnumerable<Assembly> OwnAssemblies => GetAssemblies().Where(it => it.IsCustomGenerated());

    public static void SetCachedHandlers() =>
        (GetAssemblies, GetTypes) = (AppDomain.CurrentDomain.GetCachedAssemblies, Reflection_Extension.GetCachedTypes);

    public static Type[] GetTypesInternal(Assembly assembly) => assembly.GetTypes();

    /// <summary>At any depth, in the game's assemblies and in the class's own.</summary>
    public static IEnumerable<Type> GetDerivedTypes(this Type type) => type.IsSealed
        ? []
        : OwnAssemblies.Append(type.Assembly).Distinct().SelectMany(it => GetTypes(it))
            .Where(other => other.IsSubclassOf(type) && !other.ContainsGenericParameters);

    public static int CountDerivedTypes(this Type type) => type.GetDerivedTypes().Count();

    /// <summary>The class furthest below it, or itself.</summary>
    /// <exception cref="InvalidOperationException">There are two branches below it.</exception>
    public static Type FindDerivedType(this Type type) => type.GetDerivedTypes().Aggregate(type, (best, other) =>
        other.IsSubclassOf(best) ? other
        : best.IsSubclassOf(other) ? best
        : throw new InvalidOperationException($"Found more than one type derived from {type.Name}. Found {other.Name} and {best.Name}."));

    /// <param name="genericType">A definition, such as <c>List&lt;&gt;</c>.</param>
    public static bool IsSubclassOfGeneric(this Type toCheck, Type genericType) =>
        toCheck != genericType && toCheck.AndBases().Any(type => type.IsGenericType && type.GetGenericTypeDefinition() == genericType);

    public static FieldInfo? GetFieldIncludeBase(this Type type, string varName, BindingFlags bindFlags) => type.FindField(varName, bindFlags);

    /// <summary>In the class, else in its base, and so on: so it finds what is private to a base too.</summary>
    public static T? FindMember<T>(this Type type, string name, BindingFlags binding) where T : MemberInfo =>
        type.AndBases().SelectMany(each => each.GetMember(name, binding)).OfType<T>().FirstOrDefault();

    public static MemberInfo? FindMember(this Type type, string name, BindingFlags binding) => type.FindMember<MemberInfo>(name, binding);

    public static FieldInfo? FindField(this Type type, string name, BindingFlags binding) => type.FindMember<FieldInfo>(name, binding);

    public static MethodInfo? FindMethod(this Type type, string name, BindingFlags binding) => type.FindMember<MethodInfo>(name, binding);

    public static PropertyInfo? FindProperty(this Type type, string name, BindingFlags binding) => type.FindMember<PropertyInfo>(name, binding);

    /// <summary>Those of exactly this signature.</summary>
    public static IEnumerable<MethodInfo> GetMethods(this Type type, BindingFlags binding, Type returnType, params Type[]? parameterTypes) =>
        type.GetMethods(binding).Where(method =>
            method.ReturnType == returnType && method.GetParameters().Select(it => it.ParameterType).SequenceEqual(parameterTypes ?? []));

    /// <summary>The public ones of exactly this signature.</summary>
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
    /// <summary>Whether it is the game's own: not the engine, a library, a test, or the service with its own subclasses.</summary>
    public static bool IsCustomGenerated(this Assembly assembly) => assembly.GetName().Name is "Core" or "Shared" or "Client";
}
