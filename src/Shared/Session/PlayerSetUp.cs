using System.Reflection;

namespace MORV.Shared;

/// <summary>
/// Updates a player's data to the current content when the game starts. New players get everything, returning players only what is missing.
/// </summary>
/// <remarks>
/// Each area adds its steps in a file <c>PlayerSetUp.Area.cs</c>. They run whenever all data is loaded, so each step must check whether
/// there is anything to do.
/// </remarks>
public sealed partial class PlayerSetUp
{
    private const string SOURCE = AccountingHelpers.PLAYER_DATA_INITIALIZE;

    private static readonly Action<PlayerSetUp>[] sm_steps =
    [
        .. from method in typeof(PlayerSetUp).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
           let step = method.GetCustomAttribute<StepAttribute>()
           where step is not null
           orderby step.Stage, method.Name
           select method.CreateDelegate<Action<PlayerSetUp>>(),
    ];

    private PlayerSetUp(PlayerChanges changes) => Changes = changes;

    /// <summary>Stages run in this order and can rely on previous ones. Steps of the same stage must not depend on each other.</summary>
    private enum Stage { Containers, Currencies, Roster, StartingItems, Items, Equipment, Areas }

    private PlayerChanges Changes { get; }
    private GameSession Session => Changes.Session;
    private InitPlayerDataResponseMessage Answer { get; } = new();

    /// <returns>The response to the first call, with all containers and the initial balances of all currencies.</returns>
    public static InitPlayerDataResponseMessage Prepare(PlayerChanges changes)
    {
        var setUp = new PlayerSetUp(changes);
        foreach (var step in sm_steps)
            step(setUp);
        setUp.Answer.SaveDatas = [.. changes.Session.AllSaveDatas.OrderBy(data => data.PersistObjectName, StringComparer.Ordinal)];
        return setUp.Answer;
    }

    [Step(Stage.Containers)]
    private void AddMissingContainers()
    {
        var kinds = TypeNames.All.Where(type => type.IsSubclassOf(typeof(CGSSaveData))
            && type.Assembly == typeof(CGSSaveData).Assembly && !type.IsSubclassOf(typeof(LargePersistObject)))
            .Except([typeof(InventorySaveDataContainer)]);
        foreach (var kind in kinds.Except(Session.AllSaveDatas.Select(held => held.GetType())).OrderBy(kind => kind.Name).ToList())
            Session.AddSaveData((CGSSaveData)Activator.CreateInstance(kind)!);
    }

    /// <summary>Grants the starting items, once for each player.</summary>
    [Step(Stage.StartingItems)]
    private void GrantStartingItems()
    {
        if (Session.ItemsSaveData.StartingInventoryGiven)
            return;
        Changes.Grant(Session.GameSettings.StartingItemSKUs, SOURCE);
        Session.ItemsSaveData.MarkStartingInventoryGiven();
    }

    /// <summary>Marks a private parameterless method as a step.</summary>
    [MeansImplicitUse]
    [AttributeUsage(AttributeTargets.Method)]
    private sealed class StepAttribute(Stage stage = Stage.Areas) : Attribute
    {
        public Stage Stage => stage;
    }
}
