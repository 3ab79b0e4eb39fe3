using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>What brings the save of an earlier game up to this one. A store's version is the number of steps that it has had.</summary>
/// <remarks>
/// A new table, column, container or field needs no step: it appears by itself, empty. A step is for data that has to move or
/// to change its meaning. It runs after the new tables and columns are there, in one transaction with all other steps. Write
/// it in SQL and JSON, not with the game's classes, which will go on changing.
/// </remarks>
internal static class Migrations
{
    /// <summary>Only ever append: never change, reorder or remove a step that has been released.</summary>
    public static readonly IReadOnlyList<Action<SQLiteConnection>> Steps =
    [
        RememberOwnDevice,
    ];

    /// <summary>Edits one container of every player who has it.</summary>
    /// <param name="name">Its <c>PersistObjectName</c>.</param>
    public static void EditContainers(SQLiteConnection database, string name, Action<JObject> edit)
    {
        foreach (var row in database.Query<ContainerRow>("SELECT * FROM containers WHERE Name = ?", name))
        {
            using var reader = new JsonTextReader(new StringReader(row.Json)) { DateParseHandling = DateParseHandling.None };
            var container = JObject.Load(reader);
            edit(container);
            row.Json = container.ToString(Formatting.None);
            database.InsertOrReplace(row);
        }
    }

    private static void RememberOwnDevice(SQLiteConnection database) => database.Execute("""
        INSERT INTO own_device (Row, DeviceHash, Starts)
        SELECT 0, CASE COUNT(DISTINCT DeviceHash) WHEN 0 THEN '' WHEN 1 THEN MIN(DeviceHash) ELSE '?' END, 0 FROM accounts
        """);
}
