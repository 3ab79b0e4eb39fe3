namespace MORV.Tests;

public sealed class ObsoleteTypeConverterTests
{
    [Theory]
    [InlineData("""{ "$type": "MORV.Tests.Parlour, MORV", "m_guests": [{ "$type": "MORV.Tests.FormerGuest, MORV", "m_name": "Maud" }] }""", "Maud")]
    [InlineData("""{ "$type": "MORV.Tests.Parlour, MORV", "m_guests": [{ "$type": "MORV.Tests.Ghost, MORV" }, { "$type": "MORV.Tests.Guest, MORV", "m_name": "Oswin" }] }""", "Oswin")]
    [InlineData("""{ "$type": "MORV.Tests.Parlour, MORV", "m_host": { "$type": "MORV.Tests.Ghost, MORV" } }""", "")]
    [InlineData("""{ "$type": "MORV.Tests.Ghost, MORV" }""", null)]
    public void A_renamed_class_is_read_as_the_new_one_and_a_removed_one_left_out(string saved, string? guests)
    {
        // Replace the table and don't change it, because other tests may be reading it.
        ObsoleteTypeConverter.ObsoleteTypes = new() { ["MORV.Tests.FormerGuest"] = "MORV.Tests.Guest", ["MORV.Tests.Ghost"] = null };

        var parlour = SerializerBridge.FromJson<Parlour>(saved);

        Assert.Equal(guests, parlour is null ? null : string.Join(", ", parlour.m_guests.Select(guest => guest.m_name)));
    }
}

[Tagged]
public sealed class Parlour
{
    public Guest? m_host;
    public List<Guest> m_guests = [];
}

[Tagged]
public class Guest
{
    public string m_name = "";
}
