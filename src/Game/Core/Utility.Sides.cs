namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>The name of a side and an era together; that of the side alone if the option for eras is off.</summary>
    /// <param name="is_check_setting">Whether the option for eras counts; otherwise the era is always named.</param>
    public static string GetSideText(SideType side, int era, bool is_check_setting) =>
        GetString(SideTextId(side, era, is_check_setting), PLAY_DATA.ins.strUI);

    /// <summary>The row of the name among the texts of the interface.</summary>
    static int SideTextId(SideType side, int era, bool is_check_setting) =>
        is_check_setting && PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.IS_ERA_SETTING) == 0
            ? side switch
            {
                SideType.LightSide => 29,
                SideType.DarkSide => 30,
                _ => 43,
            }
            : (side, era) switch
            {
                (SideType.LightSide, 2) => 44,
                (SideType.DarkSide, 2) => 46,
                (SideType.DarkSide, _) => 45,
                _ => 43,
            };
}
