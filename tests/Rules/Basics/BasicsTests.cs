using Newtonsoft.Json;

namespace MORV.Tests;

public sealed class BasicsTests
{
    [Theory]
    [InlineData(59, "59s", ":59")]
    [InlineData(3600, "1h 00m", "1:00:00")]
    [InlineData(90061, "1d 01h", "1:01:01:01")]
    public void A_duration_starts_with_its_largest_unit(float seconds, string nice, string compact) =>
        Assert.Equal((nice, compact), (seconds.FormatTime(true), seconds.FormatTime(false)));

    [Theory]
    [InlineData("lantern", 4, "lant")]
    [InlineData("café", 4, "caf")]
    [InlineData("café", 0, "café")]
    public void A_byte_limit_never_splits_a_character(string text, int limit, string cut) => Assert.Equal(cut, text.ExtractWithByteLimit(limit));

    [Fact]
    public void An_identifier_is_stored_as_its_text_and_compared_by_value()
    {
        var upper = new GUID("0F8FAD5B-D9CB-469F-A165-70867728950E");

        Assert.Equal($$"""{"m_ID":"{{upper}}"}""", SerializerBridge.ToJson(upper));
        Assert.Equal(SerializerBridge.ToJson(upper), JsonConvert.SerializeObject(upper));
        Assert.Equal(new GUID(upper.ID.ToLowerInvariant()), SerializerBridge.Copy(upper));
    }
}
