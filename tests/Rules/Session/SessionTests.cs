using static MORV.Shared.ValueModificationOptions;

namespace MORV.Tests;

public sealed class SessionTests
{
    private readonly TestTemplates m_templates = new();
    private readonly GameSession m_session;

    public SessionTests() => m_session = new(m_templates.Loader, new TestClock());

    [Theory]
    [InlineData(Round, 2.5f, 2)]
    [InlineData(Round, -3.5f, -4)]
    [InlineData(Floor | Ceil, 2.7f, 2)]
    [InlineData(Clamp, -0.2f, 0)]
    [InlineData(Round | Clamp, 1.5f, 1)]
    public void Values_are_rounded_first_and_clamped_last(ValueModificationOptions options, float value, float result) =>
        Assert.Equal(result, ValueModification.ModifyValue(new(options), value));

    [Theory]
    [InlineData(3, 3)]
    [InlineData(0, 7)]
    [InlineData(-1, 7)]
    public void A_model_without_a_pose_of_its_own_takes_the_default_one(int own, int shown)
    {
        var model = m_templates.Read<PlayerCustomizationOptionTemplate>(
            $"{{ m_type: {{ $type: 'PlayerCustomizationOptionTypeBoardTokenModel', m_poseID: {own} }} }}");
        m_session.UseSettings(m_templates.Read<PlayerCustomizationSettings>($$"""
            { m_boardTokenModelSlotTID: 5, m_defaultOptions: [{ m_slotTID: 5, m_optionTID: {{model.TID}} }],
              m_combatantPoses: [{ m_poseType: 'Default', m_poseID: 7 }] }
            """));
        m_session.AddSaveData(SerializerBridge.FromJson<UserSaveData>("{ m_overrideModelCombatantTID: 0 }")!);

        Assert.Equal(shown, m_session.BoardTokenPose);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void The_default_model_is_the_token_while_the_chosen_one_is_locked(int vipLevel, bool showsChosen)
    {
        const int slot = 5, usual = 9;
        var chosen = m_templates.Read<PlayerCustomizationOptionTemplate>($"{{ m_vipLevel: {vipLevel} }}");
        m_session.UseSettings(m_templates.Read<PlayerCustomizationSettings>(
            $"{{ m_boardTokenModelSlotTID: {slot}, m_defaultOptions: [{{ m_slotTID: {slot}, m_optionTID: {usual} }}] }}"));
        m_session.UserSaveData.SetOverrideTokenModel(0, PlayerCustomizationSettings.CombatantPoseType.NotSet);
        m_session.UserSaveData.SetCustomizationOption(slot, chosen.TID);

        Assert.Equal(showsChosen ? chosen.TID : usual, m_session.BoardTokenModelTID);
        Assert.Equal(chosen.TID, m_session.ChosenBoardTokenModelTID);
    }

    [Theory]
    [InlineData("VIP_3", 3)]
    [InlineData("VIP_ 12_more", 12)]
    [InlineData("VIP_", -1)]
    [InlineData("VIP3", -1)]
    [InlineData("Store_3", -1)]
    public void The_name_of_a_place_may_contain_a_VIP_level(string place, int level) => Assert.Equal(level, GameSettings.GetVIPLevel(place));

    [Fact]
    public void Settings_are_still_read_under_their_former_names() =>
        Assert.Equal(4, m_templates.Read<GameSettings>("{ m_storyStepIndexForRateTheGamePrompt: 4 }").RateTheGameStoryStepIndex);

    [Fact]
    public void Team_changes_affect_only_the_teams_that_they_name()
    {
        m_session.UpdateTeams(new() { NewBoardTeam = ["a"], NewTeamsByType = new() { [7] = ["b"] }, Seed = -5,
            IsPracticeCombatMod = new(true, true) });
        var view = m_session.GetTeamByType(7);

        m_session.UpdateTeams(SerializerBridge.Copy(new TeamsModifications
        {
            NewBoardTeam = [], NewTeamsByType = new() { [7] = ["c"], [0] = ["d"], [8] = [] }, IsPracticeCombatMod = new(false, false),
        }));

        Assert.Equal(["c"], view);
        Assert.Equal(["a"], m_session.GetTeamByType(8));
        Assert.Null(m_session.GetTeamByType(0));
        Assert.Equal((-5, true), (m_session.GetCombatSeed(), m_session.IsPracticeCombat));
    }

    [Theory]
    [InlineData(-1, 3, "0123456789")]
    [InlineData(1, 3, "56789")]
    [InlineData(2, 3, null)]
    [InlineData(1, 1, null)]
    public void Defence_teams_are_parts_of_one_list(int index, int maxTeams, string? team)
    {
        var division = m_templates.Add(new TournamentDivisionTemplate().With("m_maxTeamCount", maxTeams));
        m_session.UseSettings(new TournamentSettings().With("m_divisionTIDs", [division.TID]));
        m_session.TeamsSaveData.SetTournamentDefenseTeam(4, [.. "0123456789".Select(id => $"{id}")]);

        Assert.Equal(team, m_session.TeamsSaveData.GetTournamentDefenseTeam(4, index) is { } found
            ? string.Concat(found)
            : null);
    }

    [Fact]
    public void A_hero_on_the_token_drops_the_model_and_a_copy_drops_the_hero()
    {
        m_session.UseSettings(new PlayerCustomizationSettings { m_boardTokenModelSlotTID = 3 });
        var user = m_session.UserSaveData;
        user.SetCustomizationOption(3, 30);

        user.SetOverrideTokenModel(99, PlayerCustomizationSettings.CombatantPoseType.MaxLevel);

        Assert.Equal(0, user.GetCurrentCustomizationOptionForSlot(3));
        Assert.Equal(99, SerializerBridge.Copy(user).OverrideModelCombatantTID);
        Assert.Equal(MORVConsts.FIRST_HERO_TID, user.DeepCopy().OverrideModelCombatantTID);
        Assert.DoesNotContain("m_acquired", SerializerBridge.ToJson(user));
    }

    [Theory]
    [InlineData("{}", true)]
    [InlineData("{\"m_dataVersion\":7}", true)]
    [InlineData("{\"m_dataVersion\":0}", false)]
    public void Only_a_container_that_is_too_old_is_replaced(string json, bool kept)
    {
        var stored = SerializerBridge.FromJson<StoreSaveData>(json);
        var loaded = stored;

        Assert.Equal(kept, VersionedSaveData.ValidateLoadedData(ref loaded));
        Assert.Equal((kept, 1), (loaded == stored, loaded!.DataVersion));
    }

    [Fact]
    public void Switched_features_are_off_until_the_service_enables_them_and_all_others_are_on()
    {
        var flags = m_session.FeatureFlags;
        List<bool> heard = [];
        m_session.CMAControlledFeatures.OnTowerEnabledStateChanged += heard.Add;
        Assert.Equal([true, true, false, false],
            new[] { "", "NoSuchFlag", "EnableTower", "EnableAds" }.Select(flags.IsFeatureEnabled));

        m_session.CMAControlledFeatures.EnableServices(new() { TowerEnabled = true });
        m_session.CMAControlledFeatures.EnableServices(new() { TowerEnabled = true });
        m_session.UseSettings(new GameSettings().With("m_enableAds", true));
        m_session.EnablePvPService(true);

        Assert.Equal([true], heard);
        Assert.Equal([true, true, true, false],
            new[] { "EnableTower", "EnableAds", "EnablePvP", "EnableTournaments" }.Select(flags.IsFeatureEnabled));
    }

    [Theory]
    [InlineData(5, 10, 3)]
    [InlineData(-3, 10, 1)]
    [InlineData(1, 10, 2)]
    [InlineData(10, 20, 3)]
    [InlineData(20, -1, 3)]
    public void Tables_in_the_settings_use_their_first_and_last_values_beyond_their_ends(int level, int nextMilestone, int rarity)
    {
        var settings = new GameSettings().With("m_itemMilestones", [10, 20]).With("m_amuletLevelEnchantmentRarity", [1, 2, 3]);

        Assert.Equal((nextMilestone, rarity), (settings.GetNextMilestone(level), settings.GetEnchantmentRarityForAmuletLevel(level)));
    }
}
