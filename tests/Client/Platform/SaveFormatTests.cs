using System.Globalization;
using System.Reflection;
using Newtonsoft.Json.Serialization;
using SQLite;

namespace MORV.Tests;

/// <summary>
/// <c>SaveFormat.txt</c> lists everything that the saves of released games may refer to: classes and their members, tables and their
/// columns, folders of content and their templates. With each release, replace it by the list that the test writes, which also holds
/// everything new.
/// </summary>
public sealed class SaveFormatTests
{
    private const string CLASS = "$type";

    private static readonly string sm_list = Path.Combine(Repository.Root, "tests/Client/Platform/SaveFormat.txt");
    private static readonly string sm_newList = Path.Combine(Repository.Artifacts, "SaveFormat.txt");

    /// <summary>The classes that the service stores in tables, as JSON.</summary>
    private static readonly Type[] sm_inTables =
    [
        typeof(MORVPrivateGuildData), typeof(CollectedZigguratActivityData), typeof(ZigguratEncounterSaveData), typeof(CombatTeam),
        typeof(SKUAmount), typeof(TournamentCombatRecordContainer),
    ];

    private static readonly Assembly[] sm_game = [typeof(TemplateObject).Assembly, typeof(GameSession).Assembly, typeof(ClientStart).Assembly];

    /// <summary>Folders of looks, sounds and settings, whose ids are never saved.</summary>
    private static readonly string[] sm_neverSaved =
    [
        "GameDataSheets", "animators", "art", "audio", "cameras", "clips", "effects", "instruments", "looks", "music", "props", "render-states", "ribbons", "settings",
        "sounds", "speakers", "speech", "text-animations", "trails",
    ];

    private static ContentIndex Index => TestContent.Library.Index;

    [Fact]
    public void All_saves_of_released_versions_can_still_be_read()
    {
        var released = File.ReadAllLines(sm_list).Select(line => line.Split(' ')).SelectMany(line => line[1..].Select(name => new Entry(line[0], name)));
        var now = Classes().Concat(Tables()).Concat(Templates()).ToHashSet();
        var lines = released.Union(now).GroupBy(entry => entry.Owner, entry => entry.Name).OrderBy(line => line.Key, StringComparer.Ordinal);
        File.WriteAllLines(sm_newList, lines.Select(line => $"{line.Key} {string.Join(' ', line.Order(StringComparer.Ordinal))}"));

        var lost = released.Where(entry => !IsRead(entry, now)).Select(entry => $"{entry.Owner} {entry.Name}").ToList();
        Assert.True(lost.Count == 0, $"""
            Saves of released games hold what this game doesn't read: "Changing what is stored" in docs/service.md says what to do.
            {string.Join('\n', lost)}
            """);
    }

    private static bool IsRead(Entry entry, HashSet<Entry> now) => entry.Owner.Contains('/')
        ? Index.PathOf(entry.TemplateID) is { } path && Index.Has(path)
        : ObsoleteTypeConverter.ObsoleteTypes.GetValueOrDefault(entry.Owner, entry.Owner) is not { } owner || now.Contains(entry with { Owner = owner });

    private static IEnumerable<Entry> Classes()
    {
        var left = new Queue<Type>(SavedAs(typeof(VersionedSaveData)).Concat(sm_inTables));
        var known = new HashSet<Type>();
        while (left.TryDequeue(out var type))
        {
            if (!known.Add(type))
                continue;
            yield return new(type.FullName!, CLASS);
            foreach (var member in MembersOf(type, "", [type], left))
                yield return new(type.FullName!, member);
        }
    }

    /// <summary>Lists the members of a class. If a save never names a member's own class, that class's members follow after it.</summary>
    private static IEnumerable<string> MembersOf(Type type, string before, Type[] within, Queue<Type> named)
    {
        if (DataContracts.Instance.ResolveContract(type) is not JsonObjectContract record)
            yield break;
        foreach (var member in record.Properties.Where(member => !member.Ignored))
        {
            var name = before + member.PropertyName;
            var held = member.PropertyType!;
            while (DataContracts.Instance.ResolveContract(held) is JsonContainerContract and not JsonObjectContract and var many)
            {
                name += many is JsonArrayContract ? "[]" : "{}";
                held = (many as JsonArrayContract)?.CollectionItemType ?? (many as JsonDictionaryContract)?.DictionaryValueType ?? typeof(object);
            }
            yield return name;
            if (held.IsAssignableTo(typeof(TemplateObject)) || held == typeof(object))
                continue;
            foreach (var kind in SavedAs(held))
                named.Enqueue(kind);
            if (held.IsAbstract || SavedAs(held).Contains(held) || within.Contains(held))
                continue;
            foreach (var inner in MembersOf(held, $"{name}.", [.. within, held], named))
                yield return inner;
        }
    }

    private static IEnumerable<Type> SavedAs(Type declared) =>
        TypeNames.All.Where(type => type.IsAssignableTo(declared) && sm_game.Contains(type.Assembly));

    private static IEnumerable<Entry> Tables() =>
        from type in typeof(GameService).Assembly.GetTypes()
        where type.IsDefined(typeof(TableAttribute))
        let table = new TableMapping(type)
        from column in table.Columns
        select new Entry($"table:{table.TableName}", column.Name);

    private static IEnumerable<Entry> Templates() =>
        from path in Index.TemplatePaths
        where !sm_neverSaved.Contains(path.Split('/')[0])
        let name = Path.GetFileName(path)
        select new Entry($"{Path.GetDirectoryName(path)}/", Index.IdOf(path) == tid.Of(path) ? name : $"{name}={Index.IdOf(path)}");

    private sealed record Entry(string Owner, string Name)
    {
        /// <summary>The name contains the id only if it isn't derived from the path.</summary>
        public int TemplateID => Name.Split('=') is [_, var id] ? int.Parse(id, CultureInfo.InvariantCulture) : tid.Of(Owner + Name);
    }
}
