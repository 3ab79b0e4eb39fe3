using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// Code that nothing uses is either required by the game's platform or dead. <see cref="PublicAPIAttribute"/> tells them apart. Private
/// members aren't checked, because the compiler knows who uses them.
/// </summary>
public sealed partial class PublicApiTests
{
    private static readonly string sm_source = Path.Combine(Repository.Root, "src");

    private static readonly List<Type> sm_types =
        [.. Directory.GetDirectories(sm_source).SelectMany(folder => Assembly.Load(Path.GetFileName(folder)).GetTypes())];

    /// <summary>What the code of the game refers to: the ids of members, and names in quotes.</summary>
    private static readonly HashSet<object> sm_used =
    [
        .. from method in sm_types.SelectMany(MethodCode.MethodsOf)
           from operand in MethodCode.OperandsOf(method)
           let used = operand is MemberInfo member ? IdOf(member) : operand
           where !used.Equals(IdOf(method))
           select used,
    ];

    /// <summary>How often each name occurs in the source. Only that shows who uses a constant, because the compiler copies its value.</summary>
    private static readonly Dictionary<string, int> sm_names = Directory.EnumerateFiles(sm_source, "*.cs", SearchOption.AllDirectories)
        .SelectMany(file => Name().Matches(File.ReadAllText(file))).CountBy(match => match.Value).ToDictionary();

    private static readonly List<MemberInfo> sm_members =
        [.. sm_types, .. sm_types.SelectMany(type => type.GetMembers(MethodCode.OWN)).Where(member => member is not Type)];

    private static readonly List<MemberInfo> sm_unused = [.. sm_members.Where(IsUnused)];

    [Fact]
    public void Code_that_nothing_uses_is_marked()
    {
        var unmarked = sm_unused.Where(member => !IsUsedImplicitly(member)).Select(NameOf).Order(StringComparer.Ordinal).ToList();

        Assert.True(unmarked is [], "Nothing in src uses these. Delete them, or mark what must stay with [PublicAPI]:\n" + string.Join('\n', unmarked));
    }

    [Fact]
    public void Code_that_is_used_needs_no_mark()
    {
        var unused = sm_unused.SelectMany(member => new[] { member, member.DeclaringType! }).ToHashSet();
        var needless = sm_members.Where(member => member.IsDefined(typeof(PublicAPIAttribute)) && !unused.Contains(member) && !IsGenerated(member))
            .Select(NameOf).Order(StringComparer.Ordinal).ToList();

        Assert.True(needless is [],
            "Remove [PublicAPI] from these. Something in src uses them, or they are private, overrides or data:\n" + string.Join('\n', needless));
    }

    private static bool IsUnused(MemberInfo member) => !IsGenerated(member) && member switch
    {
        // Other types may be found by what they derive from. Extension methods and constants are used without the name of their class.
        Type type => !type.IsNestedPrivate && (type.BaseType == typeof(object) || type.BaseType == typeof(Attribute)) && type.GetInterfaces() is []
            && IsNamedOnce(type) && !type.GetMembers(MethodCode.OWN).Any(own => own is MethodInfo or FieldInfo { IsLiteral: true } && IsUsed(own)),
        // Data is read and written by name. A property that only shows a field is part of it.
        FieldInfo field => field is { IsPrivate: false, DeclaringType.IsEnum: false } && !field.Name.StartsWith("m_") && !IsUsed(field),
        PropertyInfo property => property.GetAccessors(nonPublic: true).All(IsUnusedMethod)
            && !(property.GetMethod is { } getter && MethodCode.OperandsOf(getter).ToList() is [FieldInfo]),
        // Components listen to events by their names, and Newtonsoft.Json finds these methods by theirs.
        EventInfo happening => !sm_used.Contains(happening.Name) && IsUnusedMethod(happening.AddMethod!) && IsUnusedMethod(happening.RemoveMethod!),
        MethodInfo method => !method.IsSpecialName && !method.Name.StartsWith("ShouldSerialize") && IsUnusedMethod(method),
        _ => false,
    };

    /// <summary>An override is used if the first declaration is, and a method that implements an interface if that is.</summary>
    private static bool IsUnusedMethod(MethodInfo method) => !method.IsPrivate && !IsUsed(method) && method.GetBaseDefinition() == method
        && !method.IsFinal && !method.DeclaringType!.GetInterfaces().Any(type => type.GetMember(method.Name) is not []);

    private static bool IsUsed(MemberInfo member) => member is FieldInfo { IsLiteral: true } ? !IsNamedOnce(member) : sm_used.Contains(IdOf(member));

    /// <summary>Whether only the declaration has the name. Attributes are mostly named without their ending.</summary>
    private static bool IsNamedOnce(MemberInfo member) => new[] { member.Name, member.Name.Replace(nameof(Attribute), "") }.Distinct()
        .Sum(name => sm_names.GetValueOrDefault(name)) == 1;

    private static bool IsGenerated(MemberInfo member) => member.Name.Contains('<') || member.IsDefined(typeof(CompilerGeneratedAttribute))
        || member.DeclaringType is { } type && (type.BaseType == typeof(MulticastDelegate) || IsGenerated(type));

    /// <summary>Whether an attribute says that it is used, or one on its class that all members are.</summary>
    private static bool IsUsedImplicitly(MemberInfo member) => IsMarked(member, ImplicitUseTargetFlags.Itself)
        || member.DeclaringType is { } type && IsMarked(type, ImplicitUseTargetFlags.Members);

    private static bool IsMarked(MemberInfo member, ImplicitUseTargetFlags target) => member.GetCustomAttributesData()
        .Any(mark => mark.AttributeType.GetCustomAttribute<MeansImplicitUseAttribute>()?.TargetFlags.HasFlag(target) == true);

    /// <summary>Identifies a member of a generic class whatever the type arguments are, and an override by what it overrides.</summary>
    private static object IdOf(MemberInfo member)
    {
        var first = member is MethodInfo method ? method.GetBaseDefinition() : member;
        return (first.Module, first.MetadataToken);
    }

    private static string NameOf(MemberInfo member) => member is Type ? $"{member}" : $"{member.DeclaringType}: {member}";

    [GeneratedRegex(@"\w+")]
    private static partial Regex Name();
}
