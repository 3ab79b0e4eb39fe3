namespace MORV.Client;

/// <summary>Prepares a new app for its first scene. Used by the game, by its tests and by its content check.</summary>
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
        TextField.DefaultValidate = InputFieldValidator.Get();
    }

    /// <param name="artFolder">The folder with the pictures and sounds that were made from the content.</param>
    /// <returns>Null if none were made.</returns>
    public static Bundle? OpenArt(string artFolder) => Directory.Exists(artFolder) ? Bundle.Open(artFolder) : null;

    /// <summary>
    /// PERF: the first template of each kind takes far longer to load than all others. This loads those for the title on another thread,
    /// while the window opens. The game then loads its own copies. Those for the first screen come first.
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

    /// <summary>PERF: finds out in advance what the player's save containers hold. They arrive with the login.</summary>
    public static void WarmUpSaves() => DataContracts.Instance.Preload(TypeNames.All.Where(type => type.IsAssignableTo(typeof(VersionedSaveData))));

    public static void Prepare(ContentIndex content, string artFolder) => Prepare(content, OpenArt(artFolder));

    public static void Prepare(ContentIndex content, Bundle? art)
    {
        AppStatics.Reset();
        AssetFactory.Instance.Initialize(content, art);
        TimeManager.VerifyCreate();
    }
}
