using Newtonsoft.Json.Linq;
using Platform.Mailbox;

namespace MORV.Tests;

public sealed class MessageTests
{
    [Theory]
    [InlineData("{'messageKey':'k'}", true)]
    [InlineData("{'deleteMode':null}", false)]
    [InlineData("{'expirationTime':-1}", false)]
    [InlineData("{'daysUntilExpiration':'soon'}", false)]
    [InlineData("{'extra':'text'}", false)]
    [InlineData("{'subject':null,'extra':null,'action':7}", true)]
    public void A_message_with_a_value_of_the_wrong_type_is_rejected(string json, bool isReadable) =>
        Assert.Equal(isReadable, Message.CreateMessageFromJson(JObject.Parse(json)) is not null);

    [Fact]
    public void A_message_survives_serialization()
    {
        var sent = new Message
        {
            Category = "news", Unread = true, HighPriority = true, Key = "k", Subject = "A \"quoted\" word", Body = "", Icon = "lamp",
            ExpirationTime = ulong.MaxValue, DaysUntilExpiration = 3, Extra = new() { ["writer"] = 5 },
            Attachments = [new("Gift", [new() { ["A"] = 1 }], Consumed: true), new("items", [[], []]), new("bare")],
        };
        var read = Message.CreateMessageFromJson(JObject.Parse(sent.GetFullJSON()))!;
        Assert.Equal((sent.Category, true, true, "k", sent.Subject, "", ulong.MaxValue, 3), (read.Category, read.Unread, read.HighPriority,
            read.Key, read.Subject, read.Body, read.ExpirationTime, read.DaysUntilExpiration));
        Assert.Null(read.Sender);

        // An attachment without data is left out when the message is read.
        Assert.Equal([("Gift", 1, true), ("items", 2, false)], read.Attachments!.Select(one => (one.Action!, one.JSON!.Count, one.Consumed)));
        Assert.Equal(sent.GetJSONBasic()["action"]!["Gift"], read.GetJSONBasic()["action"]!["Gift"]);
    }

    [Theory]
    [InlineData("{'consumed':{'Gift':false},'Gift':{'COIN':50}}", "COIN 50")]
    [InlineData("{'Gift':{'COIN':50}}", null)] // nothing says whether it is consumed
    [InlineData("{'consumed':{'Gift':'maybe'},'Gift':{'COIN':50}}", null)]
    [InlineData("{'consumed':{'items':false},'items':[{'templateId':'123','quantity':2},{'templateId':'456'}]}", "123 2, 456 0")]
    [InlineData("{'consumed':{'currency':false},'currency':{'A':5,'B':'many','C':7}}", "A 5, C 7")]
    [InlineData("{'consumed':{'other':false},'other':{'A':5}}", "")]
    public void Gifts_in_a_message_are_found_and_invalid_ones_are_left_out(string action, string? gifts)
    {
        var message = Message.CreateMessageFromJson(new() { ["action"] = JObject.Parse(action) })!;
        Assert.Equal(gifts is null, message.Attachments is null);
        Assert.Equal(gifts ?? "", string.Join(", ", GiftAttachmentAdapter.GetAttachedGifts(message).Select(gift => $"{gift.SKU} {gift.Quantity}")));
    }
}
