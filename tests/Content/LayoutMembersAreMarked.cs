using System.Reflection;

namespace MORV.Tests;

/// <summary>
/// Each member that a layout uses is marked with <see cref="FromLayoutAttribute"/>, because the code alone doesn't show it. Other members
/// aren't, except fields that only a layout could change.
/// </summary>
internal sealed class LayoutMembersAreMarked : IContentRule
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public void Check(ContentLibrary content, ContentReport report)
    {
        // A layout comes after those that it includes, so that a missing mark is reported for the file that names the member.
        var layouts = LayoutsAreValid.Paths(content)
            .Select(path => (Path: path, Components: Engine.Content.Load<SceneObject>(path)?.All<Component>(inactiveToo: true) ?? []))
            .OrderBy(layout => layout.Components.Count);
        var used = new HashSet<(Module, int)>();
        foreach (var (path, components) in layouts)
        {
            foreach (var member in components.SelectMany(component => component.LayoutData?.Used ?? []).Select(FirstDeclarationOf))
            {
                if (used.Add(IdOf(member)) && !IsMarked(member))
                    report.Error($"{path}.xml", $"mark {NameOf(member)} with [FromLayout], because this layout {VerbFor(member)} it");
            }
        }

        foreach (var member in typeof(ClientStart).Assembly.GetTypes().SelectMany(type => type.GetMembers(OWN)).Where(IsMarked))
        {
            if (!used.Contains(IdOf(FirstDeclarationOf(member))) && !OnlyLayoutsCouldChange(member))
                report.Error("screens", $"remove [FromLayout] from {NameOf(member)}, because no layout {VerbFor(member)} it");
        }
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(FromLayoutAttribute));

    /// <summary>An override needs no mark of its own.</summary>
    private static MemberInfo FirstDeclarationOf(MemberInfo member) => member is MethodInfo method ? method.GetBaseDefinition() : member;

    /// <summary>Identifies a member of a generic class whatever the type arguments are.</summary>
    private static (Module, int) IdOf(MemberInfo member) => (member.Module, member.MetadataToken);

    /// <summary>A public field counts too, because it is a setting that only tests change.</summary>
    private static bool OnlyLayoutsCouldChange(MemberInfo member) => member is FieldInfo { IsInitOnly: true } or FieldInfo { IsPublic: true };

    private static string NameOf(MemberInfo member) => $"{member.DeclaringType!.Name}.{member.Name}";

    private static string VerbFor(MemberInfo member) => member is MethodInfo ? "calls" : "fills";
}
