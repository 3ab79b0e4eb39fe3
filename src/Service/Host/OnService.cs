using System.Reflection;

namespace MORV.Service;

/// <summary>Finds the service's half of a rule: the class of that role whose one constructor takes its work and the rule.</summary>
internal static class OnService<TRole> where TRole : class
{
    private static readonly Dictionary<Type, Type> sm_byRule = typeof(OnService<>).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(TRole)))
        .ToDictionary(type => type.GetConstructors().Single().GetParameters()[1].ParameterType);

    /// <param name="work">The same for all classes of that role: the call, or the visit to a board.</param>
    /// <returns>Null: the rule has none.</returns>
    public static TRole? Of(object work, object? rule) =>
        (TRole?)HalfOf(rule?.GetType())?.GetConstructors().Single().Invoke(BindingFlags.DoNotWrapExceptions, null, [work, rule], null);

    /// <summary>That of the rule's class, or of its nearest base class; null: there is none.</summary>
    public static Type? HalfOf(Type? rule) => rule is null ? null : sm_byRule.GetValueOrDefault(rule) ?? HalfOf(rule.BaseType);
}
