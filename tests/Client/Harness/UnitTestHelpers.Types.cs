using System.Collections;

namespace Platform.UnitTestFramework.Tools;

// Tests what kind of type something is. The result is null if no type is given.
public static partial class UnitTestHelpers
{
    /// <summary>Also true for arrays and delegates.</summary>
    public static bool? IsTypeClass(Type? type) => type?.IsClass;

    public static bool? IsTypeEnum(Type? type) => type?.IsEnum;

    public static bool? IsTypeStruct(Type? type) => type is null ? null : type is { IsValueType: true, IsEnum: false };

    public static bool? IsTypeInterface(Type? type) => type?.IsInterface;

    public static bool? IsTypeDelegate(Type? type) => type?.IsSubclassOf(typeof(Delegate));

    public static bool? IsTypeIList(Type? type) => type?.IsAssignableTo(typeof(IList));

    public static bool? IsTypeIDictionary(Type? type) => type?.IsAssignableTo(typeof(IDictionary));
}
