using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.BeforWindow;

namespace Vimra.Benchmarks;

/// <summary>
/// Measures how long a screen of the lobby takes to open again: the player must not see the frame in which that happens.
/// </summary>
static class ScreenBench
{
    public static void Run()
    {
        LobbyBench.Open();
        Tell("shop", WindowsName.Lobby_Shop);
        // The server would tell this first.
        foreach (int tab in PLAY_DATA.ins.dataBattleRecordTab.m_Dic.Keys)
            PLAY_DATA.ins.m_BattleRecordData[tab] = new() { NextResetTime = DateTime.MaxValue };
        LobbyBench.ClearCampaign();
        Tell("duels", WindowsName.Lobby_BattleRecord_Stage);
        Tell("campaign", WindowsName.Lobby_Campaign);
        Tell("stages of a chapter", WindowsName.Lobby_Stage);
        Tell("licences", WindowsName.Lobby_LicenseSelect);
        Tell("flights for a licence", WindowsName.Lobby_LicenseStage);
        Tell("choice of ships", WindowsName.Lobby_StageShipSelect);
        World.Reset();
    }

    static void Tell(string name, WindowsName window)
    {
        var top = LobbyManager.ins.uiTop;
        Figure.Opening($"the {name}", () => top.Arrive(() => LobbyManager.ins.Find(window)!.Show()), Close);

        void Close()
        {
            top.OnClickHome();
            GameTime.Step(30);
        }
    }
}
