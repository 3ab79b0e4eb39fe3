using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>Reads and writes the property that a track names, as numbers.</summary>
internal sealed record PropertyAccessor(Func<Vector4> Get, Action<Vector4> Set)
{
    private static readonly ConcurrentDictionary<PropertyInfo, (Func<Component, Vector4> Get, Action<Component, Vector4> Set)?> sm_properties = new();

    /// <summary>Without this shader keyword a material stays opaque, whatever its alpha.</summary>
    private const string Fading = "_ENABLE_ALPHA";

    public static PropertyAccessor? For(SceneObject it, string property) => property switch
    {
        "position" when it.Box is { } box => new(
            () => Vector4Converter.Of(box.AnchoredPosition), value => box.AnchoredPosition = Vector4Converter.ToVector2(value)),
        "position" => new(() => Vector4Converter.Of(it.LocalPosition), value => it.LocalPosition = Vector4Converter.ToVector3(value)),
        "angles" => new(() => Vector4Converter.Of(it.LocalAngles), value => it.LocalAngles = Vector4Converter.ToVector3(value)),
        "scale" => new(() => Vector4Converter.Of(it.LocalScale), value => it.LocalScale = Vector4Converter.ToVector3(value)),
        "active" => new(() => Vector4Converter.Of(it.IsActive), value => it.IsActive = Vector4Converter.ToBoolean(value)),
        "alpha" when it.Box is { } box => new(() => Vector4Converter.Of(box.Alpha), value => box.Alpha = Vector4Converter.ToSingle(value)),
        "alpha" => it.Get<Renderer>() is { Values: var values } ? new(() => Vector4Converter.Of(values.HasKeyword(Fading) ? values.GetFloat("_Alpha") : 1), value => Fade(values, value.X)) : null,
        "color" => OfAny(it, "Color"),
        "fill" => OfAny(it, "Fill"),
        _ => property.Split('.') is [var component, var name] ? OfAny(it, char.ToUpperInvariant(name[0]) + name[1..], component) : null,
    };

    private static void Fade(MaterialValues values, float alpha)
    {
        values.SetFloat("_Alpha", alpha);
        values.SetKeyword(Fading, alpha < 1);
    }

    /// <summary>Accesses the first component that has such a property.</summary>
    private static PropertyAccessor? OfAny(SceneObject it, string name, string? type = null)
    {
        foreach (var component in it.ComponentSpan)
        {
            if ((type is null || component.GetType().Name == type) && component.GetType().GetProperty(name) is { SetMethod: not null } property
                && sm_properties.GetOrAdd(property, Compile) is var (get, set))
                return new(() => get(component), value => set(component, value));
        }
        return null;
    }

    private static (Func<Component, Vector4>, Action<Component, Vector4>)? Compile(PropertyInfo property)
    {
        var toLanes = typeof(Vector4Converter).GetMethod(nameof(Vector4Converter.Of), [property.PropertyType]);
        var fromLanes = typeof(Vector4Converter).GetMethod($"To{property.PropertyType.Name}");
        if (toLanes is null || fromLanes is null)
            return null;
        var component = Expression.Parameter(typeof(Component));
        var value = Expression.Parameter(typeof(Vector4));
        var member = Expression.Property(Expression.Convert(component, property.DeclaringType!), property);
        return (
            Expression.Lambda<Func<Component, Vector4>>(Expression.Call(toLanes, member), component).Compile(),
            Expression.Lambda<Action<Component, Vector4>>(Expression.Assign(member, Expression.Call(fromLanes, value)), component, value).Compile());
    }
}
