using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The missions of the planet, as icons over it.
public sealed partial class PlanetSupportPlanetInfo
{
    /// <summary>
    /// The parent of the missions' icons, which are placed from the middle of the screen. The first icon is the template for the
    /// others.
    /// </summary>
    public Node rectMission;
    public PlanetSupportMissionIcon mission;

    /// <summary>
    /// Sets the stage that has just been won. Its boss stays until the player has seen the reward; null for none.
    /// </summary>
    public void SetBeaten(PLANET_SUPPORT_STAGE_DATA? stage) => beaten = stage;

    public void ClickTimeRewardOK()
    {
        var won = beaten;
        beaten = null;
        // If the season has ended during the battle, the ring of planets is shown instead.
        if (won is not { } stage || !IsShown)
            return;
        View.ShowBossExplosion(stage.BossDestoryEffect, stage.LobbyBossModel);
        CancelCall(RefreshData);
        After(ExplosionSeconds, RefreshData);
    }

    // The distance between two icons, and that of an icon below the boss, in canvas units.
    const float NextToIt = 100;
    const float BelowBoss = 80;
    const float ExplosionSeconds = 5;

    readonly List<PlanetSupportMissionIcon> listMission = [];
    PLANET_SUPPORT_STAGE_DATA? beaten;

    void UpdateMissions(P_PlanetSupportData.PlanetData planet)
    {
        foreach (var it in listMission)
            it.UpdateData();
        // A new battle may have become available meanwhile.
        if (!listMission.Exists(static it => it.is_boss) && ReliefMission.BattleOf(planet) is not null)
            ShowMissions(planet);
    }

    void ShowMissions(P_PlanetSupportData.PlanetData planet)
    {
        var missions = ReliefMission.Of(planet);
        var fought = ReliefMission.BattleOf(planet);
        while (listMission.Count < missions.Count)
        {
            var made = Node.Copy(mission, rectMission);
            made.Name = $"mission{listMission.Count}";
            made.Pressed = screen.ShowMission;
            listMission.Add(made);
        }
        for (int i = 0; i < listMission.Count; i++)
        {
            listMission[i].SetActive(i < missions.Count);
            listMission[i].is_boss = i < missions.Count && missions[i] == fought;
            if (i >= missions.Count)
                continue;
            listMission[i].pos = missions[i].Row.Id % View.tranMission.Length;
            listMission[i].SetData(missions[i]);
        }
        if ((beaten ?? fought?.Stage) is { } stage)
            View.ShowBoss(stage.LobbyBossModel);
        else
            View.HideBoss();
    }

    /// <summary>Places the icon of the battle below the boss, and the others so that none covers another.</summary>
    void Place(Camera eye)
    {
        var boss = listMission.Find(static it => it.Node.IsActive && it.is_boss).OrNull();
        if (boss is not null)
        {
            boss.obj.SetActive(eye.ToCanvas(View.tranInsideBoss.Position, out var at));
            boss.Rect.Anchored = at with { Y = at.Y - BelowBoss };
        }
        for (int i = 0; i < listMission.Count; i++)
        {
            var it = listMission[i];
            if (!it.Node.IsActive || it.is_boss)
                continue;
            it.obj.SetActive(eye.ToCanvas(View.tranMission[it.pos].Position, out var at));
            for (int j = 0; j < i; j++)
            {
                var other = listMission[j];
                if (!other.Node.IsActive || other.is_boss)
                    continue;
                // Icons on one place form a row.
                if (other.pos == it.pos)
                    at.X -= NextToIt;
                else
                    at = Beside(at, other.Rect.Anchored);
            }
            it.Rect.Anchored = boss is null ? at : Beside(at, boss.Rect.Anchored);
        }
    }

    /// <summary>Moves a point away from another one if they are too close.</summary>
    static Vector2 Beside(Vector2 at, Vector2 other)
    {
        var way = at - other;
        float apart = way.Length();
        return apart is 0 or >= NextToIt ? at : other + way / apart * NextToIt;
    }
}
