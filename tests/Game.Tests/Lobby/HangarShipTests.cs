/*
 * Asks for ships, takes them away and sends them to other screens, often before they have loaded,
 * and checks which model ends up where and whether it is seen. SetShip may place a loaded ship at
 * once, while others arrive during Settle, so a test puts its conflicting calls before Settle and
 * looks at the outcome after it. The later tests use the Tern that already stands there for the
 * light of a new level, the damage and the flash of a hit. Thresholds for these come from
 * SystemValueData, which has to be loaded before the effect is asked for.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Ships in the hangar: how they come and go, and what is seen on them.</summary>
public sealed class HangarShipTests : HangarShipTest
{
    [Fact]
    public void A_ship_that_comes_late_is_seen_whoever_asked_for_it()
    {
        Ships.SetSubShipView();
        // The Tern is hidden when Mite is asked for. That state may not pass on to the ship that
        // arrives.
        Ships.TurnOnShipModel(false);
        Ships.SetShip(Mite);
        Settle();
        Assert.Equal(Mite, Ships.dataShow!.id);
        Assert.True(Model.IsShown);
    }

    [Theory]
    [InlineData(Tern)]
    [InlineData(ShipWithoutModel)]
    [InlineData(UnknownShip)]
    public void The_caller_is_told_even_if_the_ship_cannot_be_loaded(int ship)
    {
        int told = 0;
        // The three cases are a ship that already stands there, one whose model can't be loaded
        // and one that isn't in the table. A screen that waits for the callback would hang if one
        // of them skipped it.
        ShowElsewhere(ship, placed: () => told++);
        Settle();
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_ship_without_a_model_leaves_the_one_before()
    {
        var before = Ships.model;
        Ships.SetShip(ShipWithoutModel);
        Settle();
        Ships.SetShip(Tern);
        Settle();
        // The failed request keeps the old model, and asking for the Tern again uses that same
        // instance and doesn't load another.
        Assert.Same(before, Ships.model);
    }

    [Fact]
    public void The_last_ship_that_was_asked_for_stays()
    {
        // Without the standing Tern the first request has to load. Its callback asks for Mite, and
        // if that came after the second request, Mite would stay.
        Ships.RemoveShip();
        ShowElsewhere(Tern, placed: () => Ships.SetShip(Mite));
        Ships.SetShip(Tern);
        Settle();
        Assert.Equal("Tern", Model.str_name);
    }

    [Fact]
    public void A_ship_that_is_taken_away_on_its_way_never_comes()
    {
        ShowElsewhere(Mite);
        Ships.RemoveShip();
        Settle();
        // Covers the Tern that stood there as well as Mite, which was still loading.
        Assert.Null(Ships.model);
    }

    [Fact]
    public void Asking_for_a_ship_that_does_not_exist_takes_away_the_one_on_its_way()
    {
        ShowElsewhere(Mite);
        ShowElsewhere(UnknownShip);
        Settle();
        // An unknown id works like RemoveShip. A known ship without a model, in contrast, leaves
        // the one before in its place.
        Assert.Null(Ships.model);
    }

    [Fact]
    public void A_ship_that_another_screen_had_comes_back_on_its_legs()
    {
        var stage = new Node("stage");
        Ships.SetShip(Tern, -1, isOri: true, stage, null, isLanding: false);
        // The Tern is loaded already, so it changes its parent within the call and no Settle is
        // needed.
        Assert.Same(stage, Model.Node.Parent);
        Ships.SetShip(Tern);
        Settle();
        AssertStandsInHangar();
    }

    [Fact]
    public void A_ship_that_has_not_yet_reached_another_screen_comes_back_on_its_legs()
    {
        Ships.RemoveShip();
        // This request is still waiting when the hangar asks for the same ship. Its stage and its
        // isLanding of false must not be applied when the model arrives.
        Ships.SetShip(Tern, -1, isOri: true, new Node("stage"), null, isLanding: false);
        Ships.SetShip(Tern);
        Settle();
        AssertStandsInHangar();
    }

    void AssertStandsInHangar()
    {
        Assert.Same(Ships.objectShip.tranAni, Model.Node.Parent);
        Assert.True(Model.objLanding!.IsActive);
    }

    [Fact]
    public void A_ship_that_went_with_another_screens_stage_comes_anew()
    {
        var stage = new Node("stage");
        ShowElsewhere(Tern, stage);
        // The ship is a child of the stage and is destroyed with it, so the hangar can't reuse the
        // model it remembers and has to load a new one.
        World.Destroy(stage);
        Ships.SetShip(Tern);
        Settle();
        Assert.Equal("Tern", Model.str_name);
        Assert.Same(Ships.objectShip.tranAni, Model.Node.Parent);
    }

    /// <param name="isReturned">Whether the screen gives the ship back to the hangar, too.</param>
    /// <param name="isOnItsWay">Whether the ship hasn't come yet when it is sent away.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_ship_that_a_screen_has_sent_away_is_seen_when_it_is_next_asked_for(bool isReturned, bool isOnItsWay)
    {
        Lobby.shipIntro.is_shipinfo_intro = isOnItsWay;
        // The Tern is there at once, while Mite still has to load. The order to hide has to hold
        // in both cases.
        ShowElsewhere(isOnItsWay ? Mite : Tern, new Node("stage"));
        if (isReturned)
            Ships.SetTransAni();
        else
            Ships.SetSubShipView();
        Settle();
        Assert.False(Model.IsShown);
        Ships.TurnOnShipModel(true);
        Ships.SetShip(Tern);
        Settle();
        Assert.True(Model.IsShown);
        // With is_shipinfo_intro set, SetShip begins a scene that takes the ship to its own place.
        // Reset ends it, so that the parent can be compared.
        Lobby.shipIntro.Reset();
        Assert.Same(Ships.objectShip.tranAni, Model.Node.Parent);
    }

    /// <summary>Raises the ship to its second level, which the server tells twice.</summary>
    void RaiseLevel()
    {
        // The light is started by the lobby's event and not by a direct call, so the subscription
        // has to come before the rewards.
        NetworkManager.Screens.Subscribe(ScreenEvent.ShipLevelUp, Lobby, Ships.ShowNewLevel);
        for (int i = 0; i < 2; i++)
            NetworkManager.ins.SetRewardData(
                new()
                {
                    Type = RewardType.ShipExp,
                    RecordID = $"{Tern}",
                    Object = Json.Write(new P_ShipData { RecordID = $"{Tern}", Level = 2 }),
                },
                false
            );
    }

    /// <summary>The light of a new level takes a second. When the ship is shown again, it doesn't come back.</summary>
    void AssertLightRunsOnce()
    {
        var light = Model.EffectLevelUp;
        Assert.True(light.Enabled);
        Wait(0.5f);
        Assert.True(light.Enabled);
        // Together 1.1 seconds have passed, just more than the light's one.
        Wait(0.6f);
        Assert.False(light.Enabled);
        Ships.TurnOnShipModel(true);
        Assert.False(light.Enabled);
    }

    [Fact]
    public void A_new_level_runs_over_the_ship_once()
    {
        RaiseLevel();
        AssertLightRunsOnce();
    }

    [Fact]
    public void A_new_level_of_a_hidden_ship_waits_until_it_is_shown()
    {
        Ships.TurnOnShipModel(false);
        RaiseLevel();
        // The level is remembered but not shown. TurnOnShipModel(true) starts the light later.
        Assert.False(Model.EffectLevelUp.Enabled);
        Ships.TurnOnShipModel(true);
        AssertLightRunsOnce();
    }

    [Fact]
    public void A_new_level_of_a_covered_ship_waits_until_the_popup_closes()
    {
        var popup = new Node("popup").Add<Sheet>();
        // The popup is made in code and not from a template, so its obj is set by hand before it
        // is shown.
        popup.obj = popup.Node;
        popup.Show();
        RaiseLevel();
        Assert.False(Model.EffectLevelUp.Enabled);
        popup.Hide();
        // The light is expected only after the ship has been shown again, once the popup is
        // closed.
        Ships.TurnOnShipModel(true);
        AssertLightRunsOnce();
    }

    sealed class Sheet : UIPopupBase;

    /// <param name="hull">The percentage of the hull that is left.</param>
    /// <param name="level">The level of the smoke and sparks; -1 for none.</param>
    [Theory]
    [InlineData(71, -1, 0)]
    [InlineData(70, 1, 0.25f)]
    [InlineData(50, 2, 0.5f)]
    [InlineData(31, 2, 0.5f)]
    [InlineData(15, 4, 1)]
    [InlineData(0, 4, 1)]
    public void A_ship_looks_as_hurt_as_it_is_until_it_is_taken_away(float hull, int level, float soot)
    {
        // A threshold belongs to its level: 70 gives level 1, while 71 gives none. At 31 the third
        // threshold isn't reached, so level 2 stays. Soot is a quarter for each level, so level 4
        // gives 1.
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,ShipHpWarning_01,70
            2,ShipHpWarning_02,50
            3,ShipHpWarning_03,30
            4,ShipHpWarning_04,15
            """;
        PLAY_DATA.ins.dataSystem.Init();
        // With 500 as the maximum, five points are one percent; 70 becomes 350 of 500.
        Model.CheckDamageEffect(new AIR_DATA { hp = hull * 5, hpmax = 500 });
        Assert.Equal(level, Model.effectValue);
        Assert.Equal(soot, Model.Look.Damage);
        Model.ReturnDamageEffect();
        Assert.Equal(-1, Model.effectValue);
        Assert.Equal(0f, Model.Look.Damage);
    }

    [Theory]
    [InlineData(0.49f, true)]
    [InlineData(0.5f, false)]
    public void A_hit_lights_a_ship_up_for_a_moment_in_red_when_little_of_it_is_left(float left, bool isRed)
    {
        // The table holds a percentage and Hit takes a share. 0.49 lies below 50 and is red; 0.5
        // is not, so this limit is exclusive.
        Tables["SystemValueData"] = "Id,Code,Value\n1,BossPartsWarningPer_Red,50\n";
        PLAY_DATA.ins.dataSystem.Init();
        var hull = Model.renderers[0].Values;
        var flash = Model.Get<ArcwingFXSimpleAdditive>()!;
        flash.Hit(left);
        // A second hit during the flash doesn't change its colour.
        flash.Hit(0);
        Assert.Equal(isRed ? new Color(1, 0, 0) : Color.White, hull.GetColor("_HitColor"));
        Assert.Equal(1, hull.GetFloat("_HIT"));
        // The flash ends even if other tweens of the ship are cancelled.
        Tween.Cancel(Model.Node);
        Wait(0.3f);
        Assert.Equal(0, hull.GetFloat("_HIT"));
    }
}
