using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>What a layout has set on a component: the members it filled and the events it wired. Copies of the component get the same.</summary>
internal sealed class LayoutData
{
    private readonly Component m_of;
    private readonly List<MemberInfo> m_members = [];
    private readonly List<Wire> m_wires = [];

    private LayoutData(Component of) => m_of = of;

    /// <summary>The members that the layout has filled on this component, and the methods that the component's events call.</summary>
    [PublicAPI("for tests")] public IEnumerable<MemberInfo> Used => m_members.Concat(m_wires.Select(wire => wire.Method));

    /// <summary>Returns the component's own data, so that it can be changed. Until then, a copy shares the data of its source.</summary>
    public static LayoutData Of(Component component)
    {
        if (component.LayoutData is { } known && known.m_of == component)
            return known;
        var own = new LayoutData(component);
        if (component.LayoutData is { } shared)
        {
            own.m_members.AddRange(shared.m_members);
            own.m_wires.AddRange(shared.m_wires);
        }
        return component.LayoutData = own;
    }

    public bool Has(MemberInfo member) => m_members.Contains(member);

    /// <summary>Adds a field, or a property of one of the game's classes.</summary>
    public void Add(MemberInfo member)
    {
        if (!Has(member))
            m_members.Add(member);
    }

    public void Add(Wire wire) => m_wires.Add(wire);

    public void Copy(Component from, Component to, CopyMap copies)
    {
        foreach (var member in m_members)
        {
            if (member is FieldInfo field)
                field.SetValue(to, ValueFor(field.GetValue(from), copies));
            else if (member is PropertyInfo { SetMethod: not null } property)
                property.SetValue(to, ValueFor(property.GetValue(from), copies));
        }
        foreach (var wire in m_wires)
            wire.Connect(to, copies.Of(wire.Target)!);
        to.LayoutData = m_wires.Count == 0 ? this : Rewired(to, copies);
    }

    private static object? ValueFor(object? value, CopyMap copies)
    {
        if (value is not IList list || value is Array)
            return copies.Of(value);
        var copy = (IList)Activator.CreateInstance(value.GetType())!;
        foreach (var item in list)
            copy.Add(copies.Of(item));
        return copy;
    }

    private LayoutData Rewired(Component to, CopyMap copies)
    {
        var copy = new LayoutData(to);
        copy.m_members.AddRange(m_members);
        foreach (var wire in m_wires)
            copy.m_wires.Add(wire with { Target = copies.Of(wire.Target)! });
        return copy;
    }
}

/// <summary>A connection from an event of one component to a method of another.</summary>
internal sealed record Wire(EventInfo Event, Component Target, MethodInfo Method, object? Argument)
{
    public void Connect(Component from, Component target)
    {
        // The method may take fewer parameters than the event has. An argument written in the layout takes precedence.
        var handler = Wiring.Make(Event.EventHandlerType!, target, Method, Argument);
        Event.AddEventHandler(from, handler);
    }
}
