using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The details of a grant or a charge for the ledger and the goals: values by name, which isn't case-sensitive.</summary>
public sealed class ItemCreateParams()
{
    private readonly Dictionary<string, object?> m_params = new(StringComparer.OrdinalIgnoreCase);

    public ItemCreateParams(ItemCreateParams other) : this()
    {
        foreach (var (name, value) in other.m_params)
            SetParam(name, (value as ICloneable)?.Clone() ?? value);
    }

    public int Quantity { get => Get(1); set => Set(value); }
    public LedgerReason Reason { get => Get(LedgerReason.Unknown); set => Set(value); }
    public string Source { get => Get(""); set => Set(value); }
    public string Sku { get => Get(""); set => Set(value); }
    public string TransRefNum { get => Get(""); set => Set(value); }
    public uint OverrideTemplateID { get => Get(0u); set => Set(value); }
    public ItemType? OverrideItemType { get => Get<ItemType?>(null); set => Set(value); }
    public JObject? GameDetails { get => Get<JObject?>(null); set => Set(value); }

    public void SetParam(string name, object? value) => m_params[name] = value;

    /// <exception cref="InvalidCastException">The stored value is of another type.</exception>
    public T GetParam<T>(string name, T defaultValue) => m_params.GetValueOrDefault(name) is { } value ? (T)value : defaultValue;

    private T Get<T>(T defaultValue, [CallerMemberName] string name = "") => GetParam(name, defaultValue);

    private void Set(object? value, [CallerMemberName] string name = "") => SetParam(name, value);
}
