using System.Reflection;

namespace MORV.Service;

/// <summary>Finds the service's counterpart of a rule: the class with this role whose only constructor takes the work and the rule.</summary>
internal static class OnService<TRole> where TRole : class
{
    private static readonly Dictionary<Type, Type> sm_byRule = typeof(OnService<>).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(TRole)))
        .ToDictionary(type => type.GetConstructors().Single().GetParameters()[1].ParameterType);

    /// <param name="work">The constructor's first argument: the call, or the visit to a board.</param>
    /// <returns>Null if the rule has no counterpart.</returns>
    public static TRole? Of(object work, object? rule) =>
        (TRole?)HalfOf(rule?.GetType())?.GetConstructors().Single().Invoke(BindingFlags.DoNotWrapExceptions, null, [work, rule], null);

    /// <summary>Returns the counterpart of the rule's class, or of its nearest base class; null if there is none.</summary>
    public static Type? HalfOf(Type? rule) => rule is null ? null : sm_byRule.GetValueOrDefault(rule) ?? HalfOf(rule.BaseType);
}
