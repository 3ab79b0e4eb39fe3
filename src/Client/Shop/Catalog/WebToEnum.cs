using Newtonsoft.Json;
using Platform.Accounting;

namespace Platform.Store;

/// <summary>Reads an accounting term in the formats of the order service: its name in upper or lower case, or its number as text.</summary>
public abstract class WebToEnum<T>(T unknown) : JsonConverter<T> where T : struct, Enum
{
    public override bool CanWrite => false;

    /// <summary>Returns the first value if the JSON value isn't a text.</summary>
    public override T ReadJson(JsonReader reader, Type objectType, T existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.Value is string text)
            return !text.Contains(',') && Enum.TryParse(text, ignoreCase: true, out T value) ? value : unknown;

        // Otherwise the members of an object would be read as those of the item.
        reader.Skip();
        return default;
    }

    public override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer) => throw new NotSupportedException();
}

public sealed class WebToTenderType() : WebToEnum<TenderType>(TenderType.Unknown);

public sealed class WebToPurchaseType() : WebToEnum<PurchaseType>(PurchaseType.Unknown);
