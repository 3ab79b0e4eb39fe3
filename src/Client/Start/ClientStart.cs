namespace MORV.Client;

/// <summary>What a new app must be taught before the first scene: the game, its tests and its content check all begin here.</summary>
public static class ClientStart
{
    static ClientStart()
    {
        TypeNames.Add(typeof(TemplateObject).Assembly);
        TypeNames.Add(typeof(GameSession).Assembly);
        TypeNames.Add(typeof(ClientStart).Assembly);
        PlainJson.ReadByReflection();
        Layouts.Allow(typeof(ClientStart).Assembly);
        Layouts.AddValue(path => AssetFactory.Instance.FindID(path));
        Layouts.AddValue(MessagePromptData.Parse);
        Layouts.AddValue(MessagePromptButtonData.Parse);
        Layouts.AddValue(PlatformCacheSize.Parse);
        Layouts.AddValue(AlertItem.Group.Parse);
        Layouts.AddValue(TabbedUI.MenuPanelEntry.Parse);
        Layouts.AddValue(Platform.Chat.ChatErrorMessage.Parse);
        Layouts.AddValue(path => AssetFactory.Instance.LoadAsset<CreditsSettings>(path));
        LayoutTexts.Register();
        LayoutSounds.Register();
    }

    /// <param name="artFolder">The pictures and sounds that were made from the content.</param>
    /// <returns>Null: none were made.</returns>
    public static Bundle? OpenArt(string artFolder) => Directory.Exists(artFolder) ? Bundle.Open(artFolder) : null;

    /// <summary>
    /// PERF: the first template of each kind takes far longer than all others. Reads those that the title will need, on another thread,
    /// while the window opens; the game then reads its own. Those of the first screen come first.
    /// </summary>
    public static void WarmUp(ContentIndex content)
    {
        var templates = new ContentLibrary(content);
        templates.All<TemplateObject>("settings/ui");
        templates.All<TemplateObject>("settings/");
        templates.All<TemplateObject>("audio/banks/");
        templates.All<TemplateObject>("currencies/");
        templates.All<TemplateObject>("progression/");
        templates.Find<ItemFactory>(ItemFactory.ROOT_TID)?.Indexed(templates);
        foreach (var skill in templates.All<CombatantTemplate>("heroes/").SelectMany(hero => hero.m_baseSkills.ActivatableSkills))
            templates.Find<SkillTemplate>(skill.SkillTID);
    }

    /// <summary>PERF: the same for the player's containers, which come with the login.</summary>
    public static void WarmUpSaves() => DataContracts.Instance.Learn(TypeNames.All.Where(type => type.IsAssignableTo(typeof(VersionedSaveData))));

    public static void Prepare(ContentIndex content, string artFolder) => Prepare(content, OpenArt(artFolder));

    public static void Prepare(ContentIndex content, Bundle? art)
    {
        AppStatics.Reset();
        AssetFactory.Instance.Initialize(content, art);
        TimeManager.VerifyCreate();
    }
}
