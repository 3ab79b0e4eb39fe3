namespace MORV.Tests;

/// <summary>
/// The text of a skill that gives an effect contains the effect's exact name, in each language. Otherwise the effect's meaning wouldn't be
/// shown beside the text.
/// </summary>
internal sealed class SkillTextsNameTheirEffects : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = Skirmish.NewSession(seed: 1, content);
        foreach (var language in LocaleManifest.LocaleRegistry.FromFile(content.Index.ReadText))
        {
            var table = new StringTable(content.Index.ReadText, path => $"{path}.{language.CultureIsoCode}");
            foreach (var skill in content.All<SkillTemplate>("skills"))
            {
                var given = skill.Actions.OfType<ApplyAugmentSkillAction>().Select(action => action.AugmentTID);
                Compare(skill, given, [skill.Appearance?.Desc, .. skill.Appearance?.m_perLevelDesc ?? []]);
            }
            foreach (var talent in content.All<TalentTemplate>("talents"))
                Compare(talent, talent.GetAffectedAugments(), [talent.Appearance?.Desc]);

            void Compare(TemplateObject giver, IEnumerable<int> effects, IEnumerable<LocalizationText?> texts)
            {
                foreach (var effect in effects.Intersect(session.GameSettings.AugmentTIDs).Select(session.Loader.Require<AugmentTemplate>))
                {
                    var name = table.GetString(effect.Appearance!.Name.CachedSTKey);
                    foreach (var text in texts.OfType<LocalizationText>().Distinct().Where(text => !table.GetString(text.CachedSTKey).Contains(name)))
                        report.Error(giver, "m_appearance", $"{text.SectionKey} doesn't say \"{name}\" ({language.CultureIsoCode}), so nothing explains it there");
                }
            }
        }
    }
}
