using System.Reflection;

namespace MORV.Client;

/// <summary>
/// The kind of a command's parameter. It defines which types the parameter can have, how a typed word becomes a value, and which control
/// the console shows for it. This base class is used for parameters without a kind of their own: it accepts any type, as plain text.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter)]
public class CSRParameter : Attribute
{
    private const BindingFlags ANY = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private ParameterInfo? m_paramInfo;

    /// <summary>Null until a command with this parameter has been registered.</summary>
    public ParameterInfo? ParamInfo => m_paramInfo;

    /// <summary>The command's name, as declared.</summary>
    protected string m_csrCommandName = "";

    /// <summary>Calls a method without parameters, even a private one. If it isn't static, a temporary object is created for the call.</summary>
    public static object? ExecuteMethod(Type? type, string? name)
    {
        if (type is null || name is null || type.FindMethod(name, ANY) is not { } method)
            return null;
        if (method.IsStatic)
            return method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        if (!type.IsAssignableTo(typeof(Component)))
            return method.Invoke(Activator.CreateInstance(type, nonPublic: true), BindingFlags.DoNotWrapExceptions, null, null, null);

        var holder = new SceneObject(type.Name);
        try
        {
            return method.Invoke(holder.Add(type), BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        finally
        {
            holder.Destroy();
        }
    }

    /// <summary>Called once, when the parameter's command is registered.</summary>
    public void Bind(ParameterInfo parameter) => m_paramInfo = parameter;

    /// <inheritdoc cref="Bind"/>
    public void RegisterCommandName(string name) => m_csrCommandName = name;

    /// <summary>Whether the parameter can have this type. If not, its command isn't registered.</summary>
    public virtual bool Accepts(Type type) => true;

    /// <summary>The value that "&lt;random&gt;" stands for; null if it is read as plain text.</summary>
    public virtual CSRParameterValue? RandomValue() => null;

    /// <returns>Null without an error if nothing matches. The word is then read as plain text.</returns>
    public virtual CSRParameterValue? ArgumentValue(string text, out string error, out string warning)
    {
        warning = "";
        if (!IsBound(out error))
            return null;
        var value = StringConversion.TryGetObjectFromString(m_paramInfo!.ParameterType, text, out error);
        return error.Length > 0 ? null : new(value, null, text);
    }

    /// <summary>The value that "&lt;default&gt;" stands for; null if the parameter declares none.</summary>
    public virtual CSRParameterValue? DefaultValue() => m_paramInfo is { HasDefaultValue: true } ? new(m_paramInfo.DefaultValue) : null;

    protected bool IsBound(out string error)
    {
        error = m_paramInfo is null ? "Parameter Info was null." : "";
        return m_paramInfo is not null;
    }

    /// <summary>Returns the value of a static field or property, or otherwise the result of a method.</summary>
    /// <returns>Null if it isn't a sequence.</returns>
    protected static IEnumerable? ReadSource(Type? type, string? name)
    {
        const BindingFlags STATICS = ANY & ~BindingFlags.Instance;
        if (type is null || name is null)
            return null;
        var source = type.FindField(name, STATICS) is { } field ? field.GetValue(null)
            : type.FindProperty(name, STATICS) is { } property ? property.GetValue(null)
            : ExecuteMethod(type, name);
        return source is string ? null : source as IEnumerable;
    }
}
