namespace MORV.Shared;

/// <summary>A change to the player's guild.</summary>
[Tagged]
public abstract record GuildModification
{
    public abstract void Apply(MORVPrivateGuildData guild);

    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) { }

    protected static void Show(GameSession session, string sku, int amount, ICollection<DisplayInfo> outList)
    {
        if (amount != 0)
            session.ItemFactory.GetCreator(sku)?.BuildDisplayInfo(session, amount, outList);
    }
}

/// <summary>The changes to the player's guild in a response.</summary>
public sealed class GuildModifications
{
    public List<GuildModification> GuildMods { get; set; } = [];

    public bool HasModifications => GuildMods is { Count: > 0 };

    /// <summary>Applies the changes one after another.</summary>
    public void ApplyModifications(MORVPrivateGuildData guild) => GuildMods.ForEach(mod => mod?.Apply(guild));

    /// <param name="filter">Selects the modifications to show; null for all.</param>
    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, Predicate<GuildModification>? filter = null)
    {
        // OfType skips the nulls that a received list may contain.
        foreach (var mod in GuildMods.OfType<GuildModification>().Where(mod => filter is null || filter(mod)))
            mod.GetDisplayInfos(session, outList);
    }
}

public sealed record GuildModification_AddXP(int PrevAmount, int CurrAmount, ProgressionSaveData? UpdatedProgress) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.Progress.CopyFrom(UpdatedProgress);

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) =>
        Show(session, AccountingHelpers.GUILD_XP_SKU, CurrAmount - PrevAmount, outList);
}

public sealed record GuildModification_SetProgress(ProgressionSaveData? UpdatedProgress) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.Progress.CopyFrom(UpdatedProgress);
}

public sealed record GuildModification_AddActivityPoint(int PrevAmount, int CurrAmount) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.m_activityPoints = CurrAmount;

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) =>
        Show(session, AccountingHelpers.GUILD_ACTIVITY_POINTS_SKU, CurrAmount - PrevAmount, outList);
}

public sealed record GuildModification_SubtractActivityPoint(int PrevAmount, int CurrAmount) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.m_activityPoints = CurrAmount;
}

public sealed record GuildModification_SetActivityPoint(int Amount) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.m_activityPoints = Amount;
}

public sealed record GuildModification_AddChestPoint(int PrevAmount, int CurrAmount) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.m_guildChestPoints = CurrAmount;
}

public sealed record GuildModification_SetChestPoint(int Amount) : GuildModification
{
    public override void Apply(MORVPrivateGuildData guild) => guild.m_guildChestPoints = Amount;
}
