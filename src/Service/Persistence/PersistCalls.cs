using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Stores a copy of a player's options and other local data, so that all of their devices have them.</summary>
[Rest(PERSIST_SERVICE)]
internal sealed partial class PersistCalls(RestCall call)
{
    /// <summary>The limits for all objects of a player together. The game's own take a few kilobytes.</summary>
    private const int MAX_OBJECTS = 100, LONGEST_JSON = 256 << 10;

    /// <summary>Loads objects. The context of the player's state is read-only, and contains only what is needed to tell profiles apart.</summary>
    public JObject Load()
    {
        var context = OwnContext(call.Required("contextId"));
        var name = call.Optional("objectId");
        var rows = context == PlayerDataConsts.SERVICE_OBJECT_CONTEXT_ID ? Summary() : PersistObjects.Of(call.Database, call.Account);
        var result = new JArray();
        foreach (var row in rows.Where(row => row.Context == context && row.Name == (name ?? row.Name)))
        {
            var entry = Describe(row);
            entry["data"] = new JRaw(row.Json);
            entry["version"] = row.Version;
            result.Add(entry);
        }
        return new() { ["result"] = result };
    }

    /// <summary>Saves all of the objects, or none of them.</summary>
    public JObject BulkSave() => Store(pending: false);

    /// <summary>For developers, in place of the support team: at the next login, the player is asked whether to use these objects.</summary>
    public JObject OfferGameState() => call.Transaction.Options.Developer ? Store(pending: true) : throw Refused("no such method");

    public void Delete() => PersistObjects.Delete(call.Database, call.Account, WritableContext(call.Required("contextId")), call.Optional("objectId"));

    public void AcceptGameState()
    {
        foreach (var row in PersistObjects.Of(call.Database, call.Account, pending: true))
        {
            row.IsPending = false;
            PersistObjects.Put(call.Database, row, call.UtcNow);
        }
        PersistObjects.DropPending(call.Database, call.Account);
    }

    public void RejectGameState() => PersistObjects.DropPending(call.Database, call.Account);

    private static RestRefusal Refused(string why) => new(RestStatus.ERROR, why);

    private static JObject Describe(PersistObjectRow row) => new()
    {
        ["contextId"] = $"{row.Profile}-{row.Context}",
        ["objectId"] = row.Name,
        ["updateTime"] = row.UpdateTime.ToString(CultureInfo.InvariantCulture),
    };

    private static JArray ReadObjects(string data)
    {
        try
        {
            // Texts that look like dates have to be returned as they were sent.
            using var reader = new JsonTextReader(new StringReader(data)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader)["objects"] as JArray ?? [];
        }
        catch (JsonException)
        {
            throw Refused("the data can't be read");
        }
    }

    /// <summary>Devices use these names for files.</summary>
    [GeneratedRegex(@"\A[A-Za-z0-9_]{1,64}\z")]
    private static partial Regex SafeName();

    private JObject Store(bool pending)
    {
        // An object that the device couldn't serialise is sent without data. It must neither replace the stored copy nor block the others.
        var rows = ReadObjects(call.Required("data")).OfType<JObject>().Where(sent => sent["data"] is JObject).Select(ReadRow).ToList();
        if (rows.Count is 0 or > MAX_OBJECTS)
            throw Refused("no objects, or too many");
        foreach (var row in rows)
        {
            row.IsPending = pending;
            PersistObjects.Put(call.Database, row, call.UtcNow);
        }
        var all = PersistObjects.Of(call.Database, call.Account, pending);
        if (all.Count > MAX_OBJECTS || all.Sum(row => row.Json.Length) > LONGEST_JSON)
            throw Refused("there is no room for more objects");
        return new() { ["result"] = new JArray(rows.Select(Describe)) };
    }

    private PersistObjectRow ReadRow(JObject sent)
    {
        var row = new PersistObjectRow
        {
            Profile = call.Account.ProfileID,
            Context = WritableContext($"{sent["contextId"]}"),
            Name = $"{sent["objectId"]}",
            Json = sent["data"]!.ToString(Formatting.None),
            Version = int.TryParse($"{sent["version"]}", out var version) ? version : 0,
        };
        return SafeName().IsMatch(row.Name) ? row : throw Refused("an object's name is not allowed");
    }

    private string OwnContext(string serverContextID) =>
        serverContextID.Split('-') is [var profile, var context] && profile == call.Account.ProfileID && SafeName().IsMatch(context)
            ? context
            : throw Refused("that is no context of this player");

    private string WritableContext(string serverContextID) => OwnContext(serverContextID) is var context
        && context != PlayerDataConsts.SERVICE_OBJECT_CONTEXT_ID ? context : throw Refused("the player's state is the service's to write");

    private List<PersistObjectRow> Summary()
    {
        if (!call.Transaction.IsSetUp(call.Account))
            return [];
        CGSSaveData[] containers = [call.Player.Session.UserSaveData, call.Player.Session.CurrencySaveData];
        return [.. containers.Select(container => new PersistObjectRow
        {
            Profile = call.Account.ProfileID,
            Context = container.ContextID,
            Name = container.PersistObjectName,
            Json = SerializerBridge.ToJson(new SerializerBridge.TypeTaggedObject(container)),
            UpdateTime = new DateTimeOffset(call.UtcNow, TimeSpan.Zero).ToUnixTimeMilliseconds(),
        })];
    }
}
