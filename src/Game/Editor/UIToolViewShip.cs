using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Chooses the squad in the field, by the models of the ships. Test flights use the same squad.</summary>
public sealed class UIToolViewShip : Component
{
    public ButtonObject btnShips;
    public InputFocus if_player;
    public InputFocus if_ship02;
    public InputFocus if_ship03;

    public void Init()
    {
        btnShips.fncOnClick = _ => panel.Toggle();
        InputFocus[] fields = [if_player, if_ship02, if_ship03];
        for (int i = 0; i < fields.Length; i++)
        {
            int place = i;
            var field = fields[i];
            field.SetQuietly(PLAY_DATA.ins.dataShip.list.ElementAtOrDefault(TestSquad.At(place))?.model ?? "");
            field.Change.Add(_ => Choose(place, field));
        }
        panel.SetOpen(false);
    }

    FloatingPanel panel => Get<FloatingPanel>()!;

    /// <summary>Puts the ship whose model has been typed into a place of the squad.</summary>
    static void Choose(int place, InputFocus typed)
    {
        int row = PLAY_DATA.ins.dataShip.list.FindIndex(it =>
            it.model.Equals(typed.Value, StringComparison.OrdinalIgnoreCase)
        );
        typed.MarkWrong(row < 0);
        if (row < 0)
            return;
        TestSquad.Set(place, row);
        UIOption.SaveDataStore();
        ToolManager.ins.BuildSquad();
    }
}
