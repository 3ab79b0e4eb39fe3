namespace MORV.Client;

public static class CombatHelpers_Extension
{
    extension(CombatHelpers)
    {
        /// <summary>Lets the sounds of animations know the battle's speed, at which some of them would only be noise.</summary>
        public static void UpdatePlaysAnimationEventSounds(IReadOnlyList<PlaysAnimationEventSounds?>? components, CombatPlaySpeed speed)
        {
            var context = speed switch
            {
                CombatPlaySpeed.OneX => "1x",
                CombatPlaySpeed.TwoX => "2x",
                CombatPlaySpeed.FourX => "4x",
                _ => "",
            };
            for (var i = 0; i < components?.Count; i++)
                components[i]?.ActiveContext = context;
        }
    }
}
