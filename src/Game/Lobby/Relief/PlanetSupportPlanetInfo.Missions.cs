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
    /// Keeps the boss of a won battle in sight until the player closes the reward, and lets it explode then. Call it when the
    /// reward is on show.
    /// </summary>
    /// <param name="stage">The stage of the battle; null if the mission had none.</param>
    public void ExplodeAfterReward(PLANET_SUPPORT_STAGE_DATA? stage)
    {
        beaten = stage is { LobbyBossModel.Length: > 0 } ? stage : null;
        LobbyManager.ins.uiRewardPopup.fncOK = ClickTimeRewardOK;
    }

    /// <summary>Lets the boss of the won battle explode. Called when the player closes the reward.</summary>
    public void ClickTimeRewardOK()
    {
        var won = beaten;
        beaten = null;
        // If the season has ended during the battle, the ring of planets is shown instead.
        if (won is not { } stage || !IsShown)
            return;
        View.ShowBossExplosion(stage.BossDestoryEffect, stage.LobbyBossModel);
        RestartCall(ExplosionSeconds, RefreshData);
    }

    // The smallest distance between two icons, in canvas units.
    const float IconDistance = 100;

    // The distance from the boss down to the icon of its battle.
    const float BelowBoss = 80;
    const float ExplosionSeconds = 5;

    readonly List<PlanetSupportMissionIcon> listMission = [];

    // The stage whose boss is still to explode; null for none.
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
            // By its id, a mission has the same place each time.
            listMission[i].pos = missions[i].Row.Id % View.tranMission.Length;
            listMission[i].SetData(missions[i]);
        }
        if ((beaten ?? fought?.Stage) is { } stage)
            View.ShowBoss(stage.LobbyBossModel);
        else
            View.HideBoss();
    }

    /// <summary>Places the icon of the battle below the boss, and the others so that none covers another.</summary>
    /// <param name="eye">The camera that shows the planet.</param>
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
            // The icons before this one have their places already.
            for (int j = 0; j < i; j++)
            {
                var other = listMission[j];
                if (!other.Node.IsActive || other.is_boss)
                    continue;
                // Icons on one place form a row.
                if (other.pos == it.pos)
                    at.X -= IconDistance;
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
        float distance = way.Length();
        // Points on the same spot have no direction in which to part.
        return distance is 0 or >= IconDistance ? at : other + way / distance * IconDistance;
    }
}
